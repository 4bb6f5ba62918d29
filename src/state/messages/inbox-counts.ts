import {type Chat, mergeConversations} from '@/lib/messages/merge'
import {useListConvosQuery} from '@/state/messages/queries/list'
import {useMirvakUnreadCount, useUnreadNotifications} from '@/state/notifications/unread'
import type {Held} from '@/state/queries/held-behind'
import {useMirvakConvoMapping} from './own/conversations'

interface Sources {
  /** The unread social notifications as they are shown: "", "7", "30+". */
  social: string | undefined
  own: number | undefined
  /** On both chat services, as far as they were read. */
  chats: Pick<Chat, 'isRequest'>[]
}

export const countInbox = ({social, own, chats}: Sources) => ({
  notifications: (Number.parseInt(social ?? '', 10) || 0) + (own ?? 0),
  requests: chats.filter(({isRequest}) => isRequest).length,
})

interface Counts {
  notifications: number
  requests: number
  /** The network's chat has more requests than were read. */
  hasMoreRequests: boolean
}

/** How many notifications are unread, and how many people ask to write. */
export function useInboxCounts(held: Held = {}): Counts {
  const {data: asked, hasNextPage: hasMoreRequests} = useListConvosQuery({
    status: 'request',
    ...held.pages,
  })
  // Who asks on the own chat may be written with on the network's.
  const {data: all} = useListConvosQuery(held.pages)
  const {mirvakConversations} = useMirvakConvoMapping(held)
  const social = useUnreadNotifications()
  const own = useMirvakUnreadCount()
  const convos = [all, asked].flatMap(list => list?.pages.flatMap(page => page.convos) ?? [])
  const chats = mergeConversations(convos, mirvakConversations)
  return {...countInbox({social, own, chats}), hasMoreRequests}
}
