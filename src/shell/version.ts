/** Compares versions number by number: "4.0.9" is older than "4.0.10". */
export function isOlder(version: string, than: string): boolean {
  const numbers = (text: string) => text.split('.').map((part) => parseInt(part) || 0)
  const [mine, other] = [numbers(version), numbers(than)]
  for (let index = 0; index < Math.max(mine.length, other.length); index++) {
    const difference = (mine[index] ?? 0) - (other[index] ?? 0)
    if (difference) return difference < 0
  }
  return false
}
