// What the client and its libraries use, and web views with Chromium 90 to 109 inside or Safari 15 lack. Imported before
// all else.

function lend<Owner extends object>(owner: Owner, functions: object & ThisType<Owner>) {
  for (const [name, value] of Object.entries(functions))
    if (!(name in owner)) Object.defineProperty(owner, name, { value, configurable: true, writable: true })
}

type Test = (value: unknown, index: number, all: unknown[]) => unknown

for (const list of [Array.prototype, String.prototype, Object.getPrototypeOf(Int8Array.prototype)])
  lend(list as unknown[], {
    at(index = 0) {
      return this[index < 0 ? index + this.length : index]
    },
  })

lend(Array.prototype as unknown[], {
  findLastIndex(test: Test) {
    let index = this.length
    while (index-- && !test(this[index], index, this));
    return index
  },
  findLast(test: Test) {
    return this[this.findLastIndex(test)]
  },
  toReversed() {
    return [...this].reverse()
  },
  toSorted(order?: (one: unknown, other: unknown) => number) {
    return [...this].sort(order)
  },
  toSpliced(...change: [number, number]) {
    const copy = [...this]
    copy.splice(...change)
    return copy
  },
  with(index: number, value: unknown) {
    return Object.assign([...this], { [index < 0 ? index + this.length : index]: value })
  },
})

lend(Object, {
  hasOwn: (owner: object, name: PropertyKey) => Object.prototype.hasOwnProperty.call(owner, name),
})

lend(AbortSignal.prototype, {
  throwIfAborted() {
    if (this.aborted) throw this.reason ?? new DOMException('The work was aborted', 'AbortError')
  },
})

lend(globalThis, {
  /** Copies lists and plain records; whatever else they hold, such as files, is shared. */
  structuredClone(value: unknown): unknown {
    if (Array.isArray(value)) return value.map((part) => structuredClone(part))
    if (Object.prototype.toString.call(value) !== '[object Object]') return value
    return Object.fromEntries(Object.entries(value as object).map(([name, part]) => [name, structuredClone(part)]))
  },
})

// The event is there, but without the property the editor of rich texts doesn't rely on it.
lend(document, { onbeforeinput: null })

// Without the property, Vue would write `inert="false"`. The theme keeps taps from what is inert.
if (!('inert' in HTMLElement.prototype)) {
  const release = (element: Element | null) => element?.closest('[inert]') && (element as HTMLElement).blur()
  Object.defineProperty(HTMLElement.prototype, 'inert', {
    get(this: HTMLElement) {
      return this.hasAttribute('inert')
    },
    set(this: HTMLElement, inert: boolean) {
      this.toggleAttribute('inert', inert)
      release(document.activeElement)
    },
  })
  addEventListener('focusin', ({ target }) => release(target as Element))
}
