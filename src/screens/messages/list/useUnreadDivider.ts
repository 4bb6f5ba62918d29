import {useState} from 'react'
import type {ConvoItem} from '@/lib/messages/items'
import {findUnread} from '@/lib/messages/unread-rows'

/** Found once, before the conversation counts as read. It goes with the page. */
export function useUnreadDivider(items: ConvoItem[], unread: number | undefined, userDid: string) {
  const [found, setFound] = useState<{key?: string}>()
  if (!found && items.length && unread !== undefined) {
    setFound({key: findUnread(items, unread, userDid)})
  }
  return found?.key
}
