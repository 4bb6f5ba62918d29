import {registerAccountReset} from '@/base/account-scope'
import {markBroadcastMessageRead} from '@/lib/messages/api/channels'

/** Of these the backend knows that they were read. */
const told = new Set<string>()
registerAccountReset('read messages of channels', () => told.clear())

/** Tells once that a message was read. What did not get through is told when the message is drawn again. */
export function tellRead(messageId: string) {
  if (told.has(messageId)) return
  told.add(messageId)
  markBroadcastMessageRead(messageId).catch(() => told.delete(messageId))
}
