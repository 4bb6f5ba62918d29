import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {VornChatSummary} from '@/lib/assistant/api/conversations'
import {showAlert} from '@/platform/alert'

type Action = NonNullable<VornChatSummary['action']>

const ORDERED = msg`What you ordered in it stays ordered.`

const WARNINGS: Record<Action, MessageDescriptor> = {
  ride: msg`This does not cancel a ride that you asked for in it.`,
  book: msg`What you booked in it stays booked.`,
  buy: ORDERED,
  order: ORDERED,
}

export const ACTION_WORDS: Record<Action, MessageDescriptor> = {
  ride: msg`Ride`,
  book: msg`Booking`,
  buy: msg`Purchase`,
  order: msg`Order`,
}

/** Asks before a conversation is gone for good. */
export function askToDrop(
  chat: VornChatSummary,
  drop: (chat: VornChatSummary) => void,
  translate: (message: MessageDescriptor) => string,
) {
  const {action} = chat
  const warning = action && Object.hasOwn(WARNINGS, action) ? WARNINGS[action] : undefined
  showAlert(translate(msg`Delete this conversation?`), warning && translate(warning), [
    {text: translate(msg`Cancel`), style: 'cancel'},
    {text: translate(msg`Delete`), style: 'destructive', onPress: () => drop(chat)},
  ])
}
