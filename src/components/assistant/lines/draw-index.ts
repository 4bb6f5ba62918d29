const MOST = 64

const drawn = new Map<string, number>()
/** What each group got last: the next one gets another. */
const last = new Map<string, number>()

function hashOf(text: string): number {
  let hash = 0
  for (const letter of text) hash = (Math.imul(hash, 31) + letter.codePointAt(0)!) >>> 0
  return hash
}

/** Chooses one of `count` for a key, the same whenever it is asked for again. */
export function drawIndex(group: string, key: string, count: number): number {
  if (count <= 0) return 0
  const name = `${group}:${key}`
  const known = drawn.get(name)
  if (known !== undefined) return Math.min(known, count - 1)
  let index = hashOf(name) % count
  if (count > 1 && index === last.get(group)) index = (index + 1) % count
  if (drawn.size > MOST) drawn.clear()
  drawn.set(name, index)
  last.set(group, index)
  return index
}
