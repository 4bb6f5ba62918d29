import {IS_MIRVAK_V1} from '@/env/scope'
import {takeBackgroundPushes} from '@/platform/background-push'
import {onCallNotification} from '@/platform/call-notification'

/** The main edition has no calls, and its phone nothing that waits for them. */
export function registerCallPushes() {
  if (IS_MIRVAK_V1) return
  const load = () => import('@/state/calls/android-call-handler')
  takeBackgroundPushes(async push => (await load()).default(push))
  void onCallNotification(async (action, id) => (await load()).takeCallAction(action, id))
}
