import type {ConvoItem} from '@/lib/messages/items'
import {isSystemMessage} from '@/lib/messages/runs'

/** The row of the first message that the reader has not seen; the oldest one if there are more unread ones. */
export function findUnread(items: ConvoItem[], unread: number, userDid: string) {
  if (!unread) return undefined
  let key: string | undefined
  let left = unread
  for (const item of items.toReversed()) {
    if (item.type !== 'message' || isSystemMessage(item.message)) continue
    if (item.message.sender.did === userDid) continue
    key = item.key
    if (--left === 0) break
  }
  return key
}
