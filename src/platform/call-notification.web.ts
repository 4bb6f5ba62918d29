/*
 * Shows a call as a banner until it is removed or a minute has passed. A map holds one closing
 * function per call, and showing a call again closes its old banner first.
 */
import type {CallAction, CallNotification} from './call-notification'
import {drawCallBanner} from './push-banner'

const RINGS_MS = 60_000

type Take = (action: CallAction, callSessionId: string) => Promise<void>
let take: Take | undefined
const shown = new Map<string, () => void>()

export async function showCallNotification(call: CallNotification): Promise<void> {
  const {callSessionId: id} = call
  shown.get(id)?.()
  // The taker is looked up at the press, so one set later still hears it.
  const remove = drawCallBanner(call, action => void take?.(action, id))
  const timer = setTimeout(() => void removeCallNotification(id), RINGS_MS)
  shown.set(id, () => {
    // Otherwise the old timer would close a newer banner of the same call.
    clearTimeout(timer)
    remove()
  })
}

export async function removeCallNotification(callSessionId: string): Promise<void> {
  shown.get(callSessionId)?.()
  shown.delete(callSessionId)
}

export async function onCallNotification(by: Take): Promise<void> {
  take = by
}
