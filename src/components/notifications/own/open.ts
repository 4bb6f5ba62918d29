import type {MirvakNotification} from '@/lib/notifications/api/notifications'
import {detailOf, isOf, textIn} from '@/lib/notifications/own-texts'
import {openDrivePage} from '@/state/rides/drive/open'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import {backTo} from '@/state/shell/navigation/ref'
import type {RouteName, RouteParams} from '@/state/shell/routes/table'

type News = Pick<MirvakNotification, 'type' | 'payload'>

const LIVE = [
  'stream_live',
  'gift_received',
  'cohost_invite',
  'moderator_added',
  'moderator_removed',
  'goal_completed',
  'viewer_milestone',
]
const CHAT = ['direct_message', 'incoming_call', 'missed_call', 'broadcast_message']

/** Of the news about prices. */
const FOR_BUYERS = ['quote_received', 'quote_refused']

export const isLive = (type: string) => LIVE.includes(type) || type.startsWith('battle_')
export const isChat = (type: string) => CHAT.includes(type) || type === 'group_message'

type Target = {
  [Name in RouteName]: [name: Name, params?: RouteParams[Name]]
}[RouteName]

/**
 * The page of what a piece of news is about, whether it stands in a list or comes as a push; nothing where it
 * doesn't say what, or is of an unknown kind.
 */
export function pageOfNews({type, payload}: News): Target | undefined {
  const id = (name: string) => textIn(payload, name)
  if (isOf(type, 'job')) {
    const orderId = id('order_id') ?? id('orderId')
    return orderId ? ['OrderDetail', {orderId}] : undefined
  }
  if (type.startsWith('staff.')) return ['MyAvailability']
  if (isOf(type, 'order', 'return', 'dispute')) {
    const orderId = id('orderId')
    return orderId ? ['OrderDetail', {orderId}] : ['MyPurchases']
  }
  if (isOf(type, 'booking', 'appointment')) {
    const bookingId = id('bookingId') ?? id('booking_id')
    if (bookingId) return ['MyBookingDetail', {bookingId}]
    // Only sellers hear that somebody has booked.
    const isSold = ['created', 'requested'].includes(detailOf(type))
    return isSold ? ['BookingsHub'] : ['MyPurchases', {tab: 'bookings'}]
  }
  if (FOR_BUYERS.includes(type)) return ['MyQuotes', {id: id('quoteId')}]
  if (isOf(type, 'quote')) return ['SellerQuotes']
  if (isLive(type)) {
    const streamId = id('streamId')
    return streamId ? ['LiveViewer', {streamId}] : undefined
  }
  if (type === 'schedule_reminder') return ['Schedule']
  if (isOf(type, 'payout', 'payment')) return ['Wallet']
  if (type === 'broadcast_message') {
    const channelId = id('channelId')
    return channelId ? ['BroadcastChannel', {channelId}] : undefined
  }
}

/** Opens what a piece of news in a list is about. */
export function openNews({navigate}: Pick<ScreenNavigation, 'navigate'>, news: News) {
  const {type, payload} = news
  if (isOf(type, 'driver')) return openDrivePage()
  const page = pageOfNews(news)
  if (page) return navigate(...(page as ['Wallet']))
  const conversation = textIn(payload, 'conversationId') ?? textIn(payload, 'channelId')
  if (isChat(type)) {
    if (!conversation) return
    if (type === 'group_message') {
      const params = {conversation}
      return navigate('MessagesTab', {screen: 'GroupConversation', params, initial: false})
    }
    const params = {pushToConversation: conversation}
    backTo('MessagesTab', 'Messages', params)
  } else if (type === 'story_reply' || type === 'story_mention') {
    backTo('HomeTab', 'Home')
  }
}
