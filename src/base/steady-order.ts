import {useState} from 'react'

interface Kept {
  key: string
}

/** Things in the order of these keys. New ones go to the end. */
function inOrder<Thing extends Kept>(keys: readonly string[], things: readonly Thing[]): Thing[] {
  const left = new Map(things.map(thing => [thing.key, thing]))
  const ordered: Thing[] = []
  for (const key of keys) {
    const thing = left.get(key)
    if (!thing) continue
    ordered.push(thing)
    left.delete(key)
  }
  return [...ordered, ...left.values()]
}

/** How the lists of a page were last drawn, by their names. */
type Drawn = Map<string, readonly string[]>

/** Things in the order in which their list was last drawn, which is noted. New ones go to the end. */
export function asDrawn<Thing extends Kept>(drawn: Drawn, list: string, things: readonly Thing[]) {
  // A list that is loaded anew is empty for a moment.
  if (!things.length) return []
  const ordered = inOrder(drawn.get(list) ?? [], things)
  drawn.set(
    list,
    ordered.map(({key}) => key),
  )
  return ordered
}

/**
 * Keeps things where they stand for as long as their page is seen: what comes late goes to the end, and nothing
 * moves from under a finger. Their own order holds when the page is next opened, or after `startOver`.
 */
export function useSteadyOrder(isSeen = true) {
  const [drawn, setDrawn] = useState<Drawn>(() => new Map())
  const startOver = () => setDrawn(new Map())
  if (!isSeen && drawn.size) startOver()
  const steady = <Thing extends Kept>(list: string, things: readonly Thing[]) =>
    isSeen ? asDrawn(drawn, list, things) : [...things]
  return {steady, startOver}
}
