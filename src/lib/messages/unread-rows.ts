import type {AnyMessageView} from '@/atproto/lexicon/chat'
import type {ConvoItem} from '@/lib/messages/items'
import {isSpoken, isSystemMessage} from '@/lib/messages/runs'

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

/** The latest that others have said since the row with this key was the last one. */
export function findArrival(items: ConvoItem[], lastKey: string | undefined, userDid: string) {
  const last = items.findLastIndex(({key}) => key === lastKey)
  if (last < 0) return undefined
  return items
    .slice(last + 1)
    .flatMap(item => (item.type === 'message' ? item.message : []))
    .findLast(message => isSpoken(message as AnyMessageView) && message.sender.did !== userDid)
}
