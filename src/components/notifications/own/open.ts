import type {MirvakNotification} from '@/lib/notifications/api/notifications'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import {isOf, textIn} from './texts'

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

export const isLive = (type: string) => LIVE.includes(type) || type.startsWith('battle_')
export const isChat = (type: string) => CHAT.includes(type) || type === 'group_message'

/** Opens what a piece of news is about; nothing where it doesn't say what, or is of an unknown kind. */
export function openNews(
  {navigate}: Pick<ScreenNavigation, 'navigate'>,
  {type, payload}: Pick<MirvakNotification, 'type' | 'payload'>,
) {
  const id = (name: string) => textIn(payload, name)
  if (isOf(type, 'job')) {
    const orderId = id('order_id') ?? id('orderId')
    if (orderId) navigate('OrderDetail', {orderId})
  } else if (type.startsWith('staff.')) {
    navigate('MyAvailability')
  } else if (isOf(type, 'order')) {
    const orderId = id('orderId')
    if (orderId) navigate('OrderDetail', {orderId})
    else navigate('MyPurchases')
  } else if (isOf(type, 'booking', 'appointment')) {
    navigate('BookingsHub')
  } else if (isLive(type)) {
    const streamId = id('streamId')
    if (streamId) navigate('LiveViewer', {streamId})
  } else if (type === 'schedule_reminder') {
    navigate('Schedule')
  } else if (isOf(type, 'payout', 'payment')) {
    navigate('Wallet')
  } else if (type === 'group_message') {
    const conversation = id('conversationId') ?? id('channelId')
    if (conversation) {
      const params = {conversation}
      navigate('MessagesTab', {screen: 'GroupConversation', params, initial: false})
    }
  } else if (isChat(type)) {
    const pushToConversation = id('conversationId') ?? id('channelId')
    if (pushToConversation) {
      const params = {pushToConversation}
      navigate('MessagesTab', {screen: 'Messages', params, initial: false, pop: true})
    }
  } else if (type === 'story_reply' || type === 'story_mention') {
    navigate('HomeTab', {screen: 'Home', initial: false, pop: true})
  }
}
