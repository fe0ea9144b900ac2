// What people see of a record, and what must be left of it when two of them have changed it.

/** A record's fields and lines by name, each with its text. */
export type Seen = [place: string, text: string][]

/** Several values as one text. */
export const text = (...values: unknown[]) => values.map((value) => value ?? '').join('，')

/** The lines may stand in another order. */
export const isSame = (one: Seen, other: Seen) => JSON.stringify([...one].sort()) === JSON.stringify([...other].sort())

/** What one of them has more often than the other. */
function beyond(one: Seen, other: Seen): Seen {
  const left = other.map(String)
  return one.filter((each) => {
    const at = left.indexOf(String(each))
    return at < 0 || !left.splice(at, 1)
  })
}

/** What has changed, in words. */
export function difference(before: Seen, after: Seen): string {
  const gone = beyond(before, after)
  const changes = beyond(after, before).map(([place, text]) => {
    const at = gone.findIndex(([other]) => other === place)
    return at < 0 ? `adds ${place} “${text}”` : `${place}: “${gone.splice(at, 1)[0]![1]}” → “${text}”`
  })
  return [...gone.map(([place, text]) => `removes ${place} “${text}”`), ...changes].join(', ')
}

export type Person = 'phone' | 'computer'

interface Entry {
  by: Person
  /** A removed line has none. */
  text?: string
  /** What he saw there before, while he changed it. */
  earlier?: (string | undefined)[]
  /** The other has been told of it. */
  isKnown?: boolean
  /** It may as well be missing, since nobody can tell whether it was meant. */
  isOpen?: boolean
}

/**
 * What must be there in the end. Whoever enters something replaces what he sees in that place. If he couldn't see what
 * the other has entered, both entries stand until the two are asked.
 */
export function standing(begun: Seen) {
  let first = new Map(begun)
  const entries = new Map<string, Entry[]>()
  const changedOnComputer = new Set<string>()

  /** The places that a question names, such as `名称：您的是“甲”，他人的是“乙”`. */
  function placesIn(question: string) {
    const [label, values] = question.split(/：(.*)/s) as [string, string]
    const isLine = (place: string) => label === '清单' && values.includes(place.replace('清单 ', ''))
    return [...entries.keys()].filter((place) =>
      place.startsWith('清单 ') ? isLine(place) || label.startsWith('清单“') : place.split('、').includes(label),
    )
  }

  return {
    /** Somebody has changed what he saw. */
    note(by: Person, before: Seen, after: Seen) {
      const [old, now] = [new Map(before), new Map(after)]
      for (const place of new Set([...old.keys(), ...now.keys()])) {
        const [replaced, text] = [old.get(place), now.get(place)]
        if (text === replaced) continue
        if (by === 'computer') changedOnComputer.add(place)
        const others = entries.get(place)?.filter((each) => each.by !== by) ?? []
        const own = entries.get(place)?.find((each) => each.by === by)
        // What he replaces he has seen.
        for (const each of others) each.isKnown ||= each.text === replaced
        const earlier = [...(own?.earlier ?? []), replaced]
        // He has gone back to what was there, which may mean that he has entered nothing. Or both had entered what he replaces,
        // and nobody can tell whose it was.
        const isShared = own?.text === replaced && others.some((each) => each.text === replaced)
        const isOpen = (earlier.includes(text) || isShared) && others.length > 0
        const unseen = isOpen ? others : others.filter((each) => !each.isKnown)
        entries.set(place, [...unseen, { by, text, earlier, isOpen }])
      }
    },

    /** The person with the phone is told of a change, such as `名称：现在是“乙”`. */
    tell(news: string) {
      for (const place of placesIn(news)) entries.get(place)!.forEach((each) => (each.isKnown = each.by === 'computer'))
    },

    /** From now on the record counts as it is stored. */
    beginAnew(stored: Seen) {
      first = new Map(stored)
      entries.clear()
    },

    /** Somebody was asked whose entry counts. Gives false if nobody else has changed what he was asked about. */
    settle(question: string, by: Person, his: Seen): boolean {
      const places = placesIn(question)
      for (const place of places) entries.set(place, [{ by, text: new Map(his).get(place) }])
      return places.some((place) => changedOnComputer.has(place))
    },

    /** What is wrong with the record that is stored. */
    faults(stored: Seen): string[] {
      const now = new Map(stored)
      const twice = stored.filter(([place], index) => stored.findIndex(([other]) => other === place) < index)
      const wrong = [...new Set([...first.keys(), ...entries.keys(), ...now.keys()])].flatMap((place) => {
        const here: Omit<Entry, 'by'>[] = entries.get(place) ?? [{ text: first.get(place) }]
        const texts = [...new Set(here.map(({ text }) => text))]
        const [is, ...right] = [now.get(place), ...texts].map((text) => (text === undefined ? 'gone' : `“${text}”`))
        if (!right.includes(is!)) return `${place} is ${is} instead of ${right.join(' or ')}`
        const isSettled = right.length === 1 || here.some(({ isOpen }) => isOpen)
        return isSettled ? [] : `${place} is ${is}, and nobody was asked about ${right.join(' and ')}`
      })
      return [...twice.map(([place]) => `${place} is there twice`), ...wrong]
    },
  }
}
