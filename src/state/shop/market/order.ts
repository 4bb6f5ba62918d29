import {asDrawn} from '@/base/steady-order'

/** The order in which things were last shown, by what they were shown under. */
const remembered = new Map<string, readonly string[]>()
const MOST = 40

/** Keeps things where they last stood under this key, for as long as the app lives. New ones go to the end. */
export function stableOrder<Thing extends {key: string}>(
  orderKey: string,
  things: readonly Thing[],
): Thing[] {
  if (remembered.size > MOST && !remembered.has(orderKey)) remembered.clear()
  return asDrawn(remembered, orderKey, things)
}
