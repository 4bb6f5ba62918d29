/** A generator's next state, and the 32 random bits that go with it. */
export function draw(state: number): [bits: number, next: number] {
  const next = (state + 0x6d2b79f5) >>> 0
  let bits = Math.imul(next ^ (next >>> 15), next | 1)
  bits ^= bits + Math.imul(bits ^ (bits >>> 7), bits | 61)
  return [(bits ^ (bits >>> 14)) >>> 0, next]
}

/** The same seed gives the same numbers in [0, 1) on every device. */
export function rng(seed: number): () => number {
  let state = seed >>> 0
  return () => {
    const [bits, next] = draw(state)
    state = next
    return bits / 4294967296
  }
}

/** A new list with the same elements in an order that only the generator decides. */
export function shuffled<T>(list: readonly T[], random: () => number): T[] {
  const order = [...list]
  for (let last = order.length - 1; last > 0; last--) {
    const other = Math.floor(random() * (last + 1))
    const moved = order[last]
    order[last] = order[other]
    order[other] = moved
  }
  return order
}

/** The seed of a match that nobody asked to repeat. */
export const anySeed = () => Math.floor(Math.random() * 2 ** 31)
