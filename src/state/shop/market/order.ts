/** The order in which things were last shown, by what they were shown under. */
const remembered = new Map<string, string[]>()
const MOST = 40

/** Keeps things where they last stood under this key. New ones go to the end. */
export function stableOrder<Thing extends {key: string}>(
  orderKey: string,
  things: readonly Thing[],
): Thing[] {
  // A list that is loaded anew is empty for a moment.
  if (!things.length) return []
  const left = new Map(things.map(thing => [thing.key, thing]))
  const ordered: Thing[] = []
  for (const key of remembered.get(orderKey) ?? []) {
    const thing = left.get(key)
    if (!thing) continue
    ordered.push(thing)
    left.delete(key)
  }
  ordered.push(...left.values())
  if (remembered.size > MOST) remembered.clear()
  remembered.set(
    orderKey,
    ordered.map(({key}) => key),
  )
  return ordered
}
