import {expect, test} from 'vitest'
import {closeSpineInbox, spineInboxSummons} from '@/state/messages/inbox-island/inbox'
import {takeRideRequest} from '@/state/rides/open'
import {islandOfPush, pageOfPush} from './pages'

const streamId = 's'
const conversationId = 'c'
test.each([
  [{reason: 'reply', uri: 'at://did:plc:a/app.zudi.feed.post/3k'}, 'HomeTab Today PostThread'],
  [{reason: 'like'}, 'MessagesTab Orders Notifications'],
  [{reason: 'something new'}, 'MessagesTab Orders Notifications'],
  [{reason: 'chat-message', convoId: 'c'}, 'MessagesTab Orders MessagesConversation'],
  [{reason: 'mirvak_chat', conversationId}, 'MessagesTab Orders Messages'],
  [{reason: 'story_reply'}, 'HomeTab Today Home'],
  [{reason: 'story_mention'}, 'HomeTab Today Home'],
  [{reason: 'stream_live', streamId}, 'HomeTab Today LiveViewer'],
  [{reason: 'battle_over', streamId}, 'HomeTab Today LiveViewer'],
  [{reason: 'gift_received'}, 'MessagesTab Orders Notifications'],
  [{reason: 'schedule_reminder'}, 'MarketTab ShopHome Schedule'],
  [{reason: 'broadcast_message', channelId: 'c'}, 'MarketTab ShopHome BroadcastChannel'],
  [{reason: 'job_assigned', order_id: 'o'}, 'MessagesTab Orders OrderDetail'],
  [{reason: 'job_assigned', order_id: {$ne: 1}}, 'MessagesTab Orders Notifications'],
  [{reason: 'order.shipped', orderId: 'o'}, 'MessagesTab Orders OrderDetail'],
  [{reason: 'order_refunded'}, 'HomeTab Today MyPurchases'],
  [{reason: 'booking_confirmed', bookingId: 'b'}, 'MessagesTab Orders MyBookingDetail'],
  [{reason: 'booking_cancelled'}, 'HomeTab Today MyPurchases'],
  [{reason: 'booking_requested'}, 'MarketTab ShopHome BookingsHub'],
  [{reason: 'payout.status'}, 'MyProfileTab MyProfile Wallet'],
  [{reason: 'quote_received'}, 'MessagesTab Orders MyQuotes'],
  [{reason: 'quote_accepted'}, 'MessagesTab Orders SellerQuotes'],
  [{reason: 'delivery_request'}, 'HomeTab Today Courier'],
  [{reason: 'delivery_state'}, 'HomeTab Today MyPurchases'],
  [{reason: 'food_order'}, 'HomeTab Today MyPurchases'],
])('%j opens %s', (payload, expected) => {
  const [{name, state}] = pageOfPush(payload)!.routes
  expect([name, ...state!.routes.map(route => route.name)].join(' ')).toBe(expected)
})

test.each([
  [{reason: 'ride_bid', requestId: 'r'}, 'ride', 'r'],
  [{reason: 'ride_cancelled', side: 'driver', requestId: 'r'}, 'drive', null],
  [{reason: 'driver.approved'}, 'drive', null],
])('%j opens the page "%s" in the island', (payload, page, requestId) => {
  closeSpineInbox()
  islandOfPush(payload)!()
  expect([spineInboxSummons().page, takeRideRequest()]).toEqual([page, requestId])
  expect(islandOfPush({reason: 'reply'})).toBeUndefined()
})
