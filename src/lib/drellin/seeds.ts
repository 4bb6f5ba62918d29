const OFFSET = 0x811c9dc5
const PRIME = 0x01000193

/** The same text gives the same number on every phone. */
export function hashString(text: string): number {
  let hash = OFFSET
  for (let at = 0; at < text.length; at++) {
    hash = Math.imul(hash ^ text.charCodeAt(at), PRIME)
  }
  return hash >>> 0
}

const TOP = 2 ** 32

/** A generator of numbers from 0 to 1 that can be repeated. */
export function mulberry32(seed: number): () => number {
  let state = seed >>> 0
  return () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), state | 1)
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61)
    return ((mixed ^ (mixed >>> 14)) >>> 0) / TOP
  }
}

/** A number from 0 to 1 that depends on these three alone. */
export function hash01(seed: number, index: number, salt = 0): number {
  let hash = seed ^ Math.imul(index + 1, 0x9e3779b1) ^ Math.imul(salt + 7, 0x85ebca6b)
  hash = Math.imul(hash ^ (hash >>> 16), 0x7feb352d)
  hash = Math.imul(hash ^ (hash >>> 15), 0x846ca68b)
  return ((hash ^ (hash >>> 16)) >>> 0) / TOP
}

/** The day of a moment, the same all over the world. */
export const utcDay = (date: Date) =>
  [date.getUTCFullYear(), date.getUTCMonth() + 1, date.getUTCDate()]
    .map((part, at) => (at ? String(part).padStart(2, '0') : String(part)))
    .join('-')

export const dailySeed = (day: string) => hashString(`mirvak-drellin:${day}`)

export const practiceSeed = (random = Math.random) => Math.floor(random() * TOP) >>> 0
