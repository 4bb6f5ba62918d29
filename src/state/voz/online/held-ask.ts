import {createTyped} from '@/base/account-scope'
import type {TableParams} from '@/lib/voz/table/params'

/** What the player wants to do online. */
export type OnlineAsk = TableParams

export const ASK_FRESH_MS = 600_000

/** The ask outlives the sign-in that it waits for, and nothing else that changes the account. */
const held = createTyped<{ask: OnlineAsk; at: number} | null>(() => null)

export const keepAsk = (ask: OnlineAsk, at = Date.now()) => held.set({ask, at})

export function takeAsk(now = Date.now()): OnlineAsk | null {
  const kept = held.get()
  held.set(null)
  return kept && now - kept.at <= ASK_FRESH_MS ? kept.ask : null
}

/** For somebody who gives it up; the app's own road is `takeAsk`. */
export const dropAsk = () => held.set(null)
