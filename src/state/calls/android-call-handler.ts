/*
 * Rings for a call that arrives as a background push and handles the button pressed on its
 * notification. Other pushes and calls already finished are dropped at the start. The app may not
 * have been started, so language, stored session and backend sign-in are each fetched here when
 * they are missing. Declining marks the call as finished, and the same mark silences later pushes
 * for it.
 */
import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {getMirvakApiClient, MirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {registerUser} from '@/lib/api/mirvak/users'
import {rejectCall} from '@/lib/calls/api/calls'
import {isCallFinished, markCallFinished} from '@/lib/calls/finished'
import {systemCallScreen} from '@/lib/calls/system-screen'
import {messageOf} from '@/lib/errors/log'
import {dynamicActivate} from '@/locale/i18n'
import {logger} from '@/logger'
import type {BackgroundPush} from '@/platform/background-push'
import {
  type CallAction,
  removeCallNotification,
  showCallNotification,
} from '@/platform/call-notification'
import * as persisted from '@/state/persisted'

/**
 * Push data may hold anything. Whatever is not a string, and the empty string too, gives way to
 * the default.
 */
const textOr = <Default>(value: unknown, none: Default) =>
  typeof value === 'string' && value ? value : none

/** A call reaches the phone while the app may not be running: a notification rings for it. */
export default async function androidCallHandler({data}: BackgroundPush): Promise<void> {
  if (data?.reason !== 'incoming_call') return
  const callSessionId = textOr(data.callSessionId, '')
  if (isCallFinished(callSessionId)) return
  const handle = textOr(data.callerHandle, 'Unknown')
  const callType = textOr(data.callType, 'audio')
  // Only "video" exactly makes a video call. Another unknown type is announced as a voice call but
  // is passed on unchanged in the notification's data.
  const isVideo = callType === 'video'
  // Each way of ringing has its own `try`, so a system screen that fails does not keep the
  // notification from showing.
  try {
    systemCallScreen.displayIncomingCall(callSessionId, handle, handle, isVideo)
  } catch {}
  try {
    // Has to come before the texts are built, as `i18n._` translates into the language that is
    // active at that moment.
    await speak()
    await showCallNotification({
      callSessionId,
      title: `${isVideo ? '📹' : '📞'} ${handle}`,
      body: i18n._(isVideo ? msg`Incoming video call` : msg`Incoming voice call`),
      answer: i18n._(msg({message: 'Answer', context: 'A call'})),
      decline: i18n._(msg({message: 'Decline', context: 'A call'})),
      data: {
        callSessionId,
        callType,
        callerDid: textOr(data.callerDid, ''),
        conversationId: textOr(data.conversationId, ''),
      },
    })
  } catch {}
}

/** The app's language, where nothing has been drawn that would have chosen it. */
async function speak() {
  // A running app has already chosen its language, which is left alone.
  if (i18n.locale) return
  await persisted.init()
  await dynamicActivate(persisted.get('languagePrefs').appLanguage)
}

/** Whatever is pressed opens the app, but for a plain no. */
export async function takeCallAction(action: CallAction, callSessionId: string): Promise<void> {
  await removeCallNotification(callSessionId)
  if (action !== 'decline') return
  // Marked before the request goes out: a repeated push must not ring while the backend is still
  // being told, nor after the request has failed.
  markCallFinished(callSessionId)
  try {
    // The sign-in is awaited inside the `try` too, so its failure is logged like that of the
    // refusal itself.
    await rejectCall(callSessionId, undefined, await reachBackend())
  } catch (error) {
    logger.warn('Call: not declined', {safeMessage: messageOf(error)})
  }
}

/** Where only the notification has woken the app, nobody has signed in to the backend yet. */
async function reachBackend() {
  const own = getMirvakApiClient()
  if (own.getCurrentDid()) return own
  // Storage is read only if no account is in memory yet.
  if (!persisted.get('session').currentAccount) await persisted.init()
  const {did, handle, accessJwt} = persisted.get('session').currentAccount ?? {}
  if (!did || !handle || !accessJwt) return own
  // A client of its own, so the token for this one refusal is not set on the client that the app
  // shares.
  const client = new MirvakApiClient()
  const {token} = unwrap(await registerUser({did, handle, accessJwt}, client))
  if (token) client.setAuth(did, token)
  return client
}
