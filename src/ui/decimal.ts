/** Amounts are computed as decimal text, which avoids floating-point errors such as 0.1 + 0.2 = 0.30000000000000004. */
function digitsOf(value: unknown): { negative: boolean; digits: string; point: number } | undefined {
  const match = /^\s*([+-]?)(\d*)\.?(\d*)(?:e([+-]?\d+))?\s*$/i.exec(String(value ?? ''))
  if (!match || !(match[2] || match[3])) return
  return { negative: match[1] === '-', digits: match[2]! + match[3]!, point: match[2]!.length + Number(match[4] ?? 0) }
}

function write(negative: boolean, digits: string, point: number): string {
  const padded = digits.padStart(Math.max(digits.length, digits.length - point), '0').padEnd(point, '0')
  const cut = Math.max(point, 0)
  const whole = padded.slice(0, cut).replace(/^0+(?=\d)/, '') || '0'
  const rest = padded.slice(cut).replace(/0+$/, '')
  const text = rest ? `${whole}.${rest}` : whole
  return negative && text !== '0' ? `-${text}` : text
}

/** Moves the decimal point: `shift(15000, -4)` is '1.5'. Gives '' if the value isn't a number. */
export function shift(value: unknown, places: number): string {
  const number = digitsOf(value)
  return number ? write(number.negative, number.digits, number.point + places) : ''
}

/** Rounds half up to a fixed number of decimals: `fixed(1.005, 2)` is '1.01'. Gives '' if the value isn't a number. */
export function fixed(value: unknown, places: number): string {
  const number = digitsOf(value)
  if (!number) return ''
  const [whole, rest = ''] = write(false, number.digits, number.point).split('.') as [string, string?]
  let units = BigInt(whole + rest.slice(0, places).padEnd(places, '0'))
  if ((rest[places] ?? '0') >= '5') units += 1n
  const text = units.toString().padStart(places + 1, '0')
  const sign = number.negative && units ? '-' : ''
  return sign + (places ? `${text.slice(0, -places)}.${text.slice(-places)}` : text)
}

const decimalsOf = (text: string) => text.split('.')[1]?.length ?? 0

/** Scales the values to integers: 1.5 and 0.25 give 150 and 25, with 2 places. Undefined if one isn't a number. */
function unitsOf(values: unknown[]): { units: bigint[]; places: number } | undefined {
  const texts = values.map((value) => shift(value, 0))
  if (texts.includes('')) return
  const places = Math.max(0, ...texts.map(decimalsOf))
  return { units: texts.map((text) => BigInt(shift(text, places))), places }
}

/** The exact sum; '' if one of the values isn't a number. */
export function sum(...values: unknown[]): string {
  const { units, places = 0 } = unitsOf(values) ?? {}
  const total = units?.reduce((total, next) => total + next, 0n)
  return shift(total, -places)
}

/** The first value minus the others, exactly; '' if one of them isn't a number. */
export function difference(value: unknown, ...less: unknown[]): string {
  const { units, places = 0 } = unitsOf([value, ...less]) ?? {}
  const rest = units?.reduce((rest, next) => rest - next)
  return shift(rest, -places)
}

/** Whether the value is greater than the limit. False if either isn't a number. */
export const exceeds = (value: unknown, limit: unknown) => /^(?!0$)\d/.test(difference(value, limit))

/** The percentage with two decimals: `percent(2, 3)` is '66.67'. Gives '' if `whole` is 0 or either isn't a number. */
export function percent(part: unknown, whole: unknown): string {
  const [dividend, divisor] = unitsOf([part, whole])?.units ?? []
  return divisor ? fixed(shift((dividend! * 100_000n) / divisor, -3), 2) : ''
}
