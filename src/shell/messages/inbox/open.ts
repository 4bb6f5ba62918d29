import type {QueryClient} from '@tanstack/react-query'
import {INBOX} from '@/state/messages/inbox-island/inbox'
import type {InboxBooking, InboxChat, InboxOrder} from '@/state/messages/inbox-island/rows'
import {prefetchOwnConversation} from '@/state/messages/own/prefetch'
import {openFromIsland} from '@/state/shell/islands/open-from-island'

export function openChatRow(queryClient: QueryClient, chat: InboxChat) {
  const {convoId, opensAs: conversation, source, group, members} = chat
  if (group) return openFromIsland(INBOX, 'GroupConversation', {conversation})
  if (source === 'own') {
    // The screen takes it as a conversation that only the own chat has.
    queryClient.setQueryData(['mirvak-only-convo', conversation], {mirvakConvoId: convoId, members})
    void prefetchOwnConversation(queryClient, convoId)
  }
  openFromIsland(INBOX, 'MessagesConversation', {conversation})
}

export const openOrderRow = ({order, sold}: Pick<InboxOrder, 'order' | 'sold'>) =>
  openFromIsland(INBOX, sold ? 'SaleDetail' : 'OrderDetail', {orderId: order.id})

export function openBookingRow({booking, withYou}: Pick<InboxBooking, 'booking' | 'withYou'>) {
  const {id: bookingId, orderId = ''} = booking
  if (withYou) openFromIsland(INBOX, 'SaleDetail', {orderId, bookingId})
  else openFromIsland(INBOX, 'MyBookingDetail', {bookingId})
}
