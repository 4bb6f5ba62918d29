import {inOrder} from '@/base/steady-order'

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
  const ordered = inOrder(remembered.get(orderKey) ?? [], things)
  if (remembered.size > MOST) remembered.clear()
  remembered.set(
    orderKey,
    ordered.map(({key}) => key),
  )
  return ordered
}
