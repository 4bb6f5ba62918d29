import {rng} from '@/lib/games/random'

/** One seed for several numbers, the same on every phone. */
export const seedOf = (...parts: readonly number[]) =>
  parts.reduce(
    (seed, part) => Math.imul(seed ^ (part >>> 0), 0x9e3779b1) ^ (seed >>> 15),
    0x85ebca6b,
  ) >>> 0

export const drawsOf = (...parts: readonly number[]) => rng(seedOf(...parts))
