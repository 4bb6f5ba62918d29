import type {MirvakConversation} from '@/lib/messages/api/types'
import {useListConvosQuery} from '@/state/messages/queries/list'
import {useMirvakUnreadCount, useUnreadNotifications} from '@/state/notifications/unread'
import type {Held} from '@/state/queries/held-behind'
import {useMirvakConvoMapping} from './own/conversations'

interface Sources {
  /** The unread social notifications as they are shown: "", "7", "30+". */
  social: string | undefined
  own: number | undefined
  /** Requests on the network's chat, as far as they were read. */
  requests: number
  conversations: Pick<MirvakConversation, 'status'>[]
}

export const countInbox = ({social, own, requests, conversations}: Sources) => ({
  notifications: (Number.parseInt(social ?? '', 10) || 0) + (own ?? 0),
  requests: requests + conversations.filter(({status}) => status === 'request').length,
})

interface Counts {
  notifications: number
  requests: number
  /** The network's chat has more requests than were read. */
  hasMoreRequests: boolean
}

/** How many notifications are unread, and how many people ask to write. */
export function useInboxCounts(held: Held = {}): Counts {
  const {data, hasNextPage: hasMoreRequests} = useListConvosQuery({
    status: 'request',
    ...held.pages,
  })
  const asked = data?.pages.flatMap(({convos}) => convos) ?? []
  const {notifications, requests} = countInbox({
    social: useUnreadNotifications(),
    own: useMirvakUnreadCount(),
    // One that was just accepted stands in the list until that is read anew.
    requests: asked.filter(({status}) => status !== 'accepted').length,
    conversations: useMirvakConvoMapping(held).mirvakConversations,
  })
  return {notifications, requests, hasMoreRequests}
}
