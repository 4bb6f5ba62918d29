import {createTyped} from '@/base/account-scope'
import type {TableOpening} from '@/lib/mariass/match/opening'

const FRESH_MS = 600_000

/** Where a guest wanted to play. It outlives the sign-in that it waits for. */
const held = createTyped<{opening: TableOpening; at: number} | null>(() => null)

export const keepAsk = (opening: TableOpening, at = Date.now()) => held.set({opening, at})

export function takeAsk(now = Date.now()): TableOpening | undefined {
  const kept = held.get()
  held.set(null)
  return kept && now - kept.at <= FRESH_MS ? kept.opening : undefined
}
