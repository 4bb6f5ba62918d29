/** The same sequence at every start. */
export function createRandom(seed: number) {
  let state = seed
  const next = () => {
    // `| 0` wraps the sum to 32 bits, so the state stays an exact integer however often it is
    // called.
    state = (state + 0x6d2b79f5) | 0
    let value = Math.imul(state ^ (state >>> 15), 1 | state)
    value = (value + Math.imul(value ^ (value >>> 7), 61 | value)) ^ value
    // `>>> 0` drops the sign, so the result is at least 0 and below 1, and `pick` stays inside a
    // filled list.
    return ((value ^ (value >>> 14)) >>> 0) / 2 ** 32
  }
  return {
    next,
    between: (from: number, to: number) => from + next() * (to - from),
    pick: <Item>(items: readonly Item[]): Item => items[Math.floor(next() * items.length)],
  }
}

export type Random = ReturnType<typeof createRandom>

export function seedOf(text: string) {
  let hash = 2166136261
  for (const character of text) hash = Math.imul(hash ^ (character.codePointAt(0) ?? 0), 16777619)
  return hash >>> 0
}
