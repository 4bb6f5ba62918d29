/*
 * Handles a call that arrives as a background push, and the buttons of its notification. The push
 * is shown in two ways, on the system's call screen and as a notification, each in its own try so
 * that one can fail without the other. takeCallAction later clears the notification and, on a
 * decline, tells the server.
 */
import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {rejectCall} from '@/lib/api/mirvak/calls'
import {markCallFinished} from '@/lib/calls/finished'
import {systemCallScreen} from '@/lib/calls/system-screen'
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
 * Push data is untyped, so anything but a non-empty string gives the fallback: a callType of '' or
 * 3 becomes 'audio'.
 */
const textOr = <Default>(value: unknown, none: Default) =>
  typeof value === 'string' && value ? value : none

/** A call reaches the phone while the app may not be running: a notification rings for it. */
export default async function androidCallHandler({data}: BackgroundPush): Promise<void> {
  if (data?.reason !== 'incoming_call') return
  const callSessionId = textOr(data.callSessionId, '')
  const handle = textOr(data.callerHandle, 'Unknown')
  const callType = textOr(data.callType, 'audio')
  const isVideo = callType === 'video'
  try {
    systemCallScreen.displayIncomingCall(callSessionId, handle, handle, isVideo)
  } catch {}
  try {
    // The texts below are translated on the spot, so a language has to be active first.
    await speak()
    await showCallNotification({
      callSessionId,
      title: `${isVideo ? '📹' : '📞'} ${handle}`,
      body: i18n._(isVideo ? msg`Incoming video call` : msg`Incoming voice call`),
      answer: i18n._(msg({message: 'Answer', context: 'A call'})),
      decline: i18n._(msg({message: 'Decline', context: 'A call'})),
      data: {
        ...{callSessionId, callType, callerDid: textOr(data.callerDid, '')},
        conversationId: textOr(data.conversationId, ''),
      },
    })
  } catch {}
}

/** The app's language, where nothing has been drawn that would have chosen it. */
async function speak() {
  // A locale already set means the app has chosen its language, and the stored preferences need
  // not be read.
  if (i18n.locale) return
  await persisted.init()
  await dynamicActivate(persisted.get('languagePrefs').appLanguage)
}

/** Whatever is pressed opens the app, but for a plain no. */
export async function takeCallAction(action: CallAction, callSessionId: string): Promise<void> {
  // The notification goes first, whichever button was pressed, so it does not wait for the
  // network.
  await removeCallNotification(callSessionId)
  if (action !== 'decline') return
  // Marked before the request, so the call counts as finished here even if the server can't be
  // reached. A failed request is only logged.
  markCallFinished(callSessionId)
  await rejectCall(callSessionId).catch(error => {
    const safeMessage = error instanceof Error ? error.message : 'error'
    logger.warn('Call: not declined', {safeMessage})
  })
}
