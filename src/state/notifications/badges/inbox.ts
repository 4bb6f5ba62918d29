import {IS_MIRVAK_V1} from '@/env/scope'
import {useMirvakConvoMapping} from '@/state/messages/own/conversations'
import {useUnreadMessageCount} from '@/state/messages/queries/unread'
import {useMirvakUnreadCount, useUnreadNotifications} from '@/state/notifications/unread'
import {seatCount} from '@/state/shell/routes/v1'
import type {SeatBadge} from './orders-seat'

export const NO_INBOX: SeatBadge = {count: 0, numUnread: undefined, hasNew: false}

interface InboxSources {
  /** The unread count of the social notifications as it is shown: "", "7", "30+". */
  social: string | undefined
  own: number
  networkChat: {count: number; hasNew: boolean}
  conversations: {unreadCount?: number}[]
}

/** One badge for notifications and chats together. */
export function combinedInbox({social, own, networkChat, conversations}: InboxSources): SeatBadge {
  const chats = conversations.reduce((sum, {unreadCount = 0}) => sum + unreadCount, 0)
  const count = (Number.parseInt(social ?? '', 10) || 0) + own + networkChat.count + chats
  return count > 0
    ? {count, numUnread: seatCount(count), hasNew: false}
    : {...NO_INBOX, hasNew: networkChat.hasNew}
}

export const useCombinedInboxUnread = () =>
  combinedInbox({
    social: useUnreadNotifications(),
    own: useMirvakUnreadCount() ?? 0,
    networkChat: useUnreadMessageCount(),
    conversations: useMirvakConvoMapping().mirvakConversations,
  })

/** The main edition's bar has no seat for the inbox. */
export const useInboxSeatUnread = IS_MIRVAK_V1 ? () => NO_INBOX : useCombinedInboxUnread
