import {setupI18n} from '@lingui/core'
import {afterEach, beforeAll, beforeEach, describe, expect, test, vi} from 'vitest'
import type {MirvakNotification} from '@/lib/notifications/api/notifications'
import {getJobDisplay, orderStatusLabel, timeAgo} from '@/lib/notifications/own-texts'
import {dynamicActivate} from '@/locale/i18n'
import {getMirvakNotificationDisplay} from './display'
import {openNews} from './open'

const i18n = setupI18n({locale: 'en', messages: {en: {}}})
const translate = i18n._.bind(i18n)

const news = (type: string, payload?: MirvakNotification['payload']): MirvakNotification => ({
  id: 'one',
  type,
  payload,
  createdAt: '',
  readAt: null,
})

const SECOND = 1000
const HOUR = 3600 * SECOND
const DAY = 24 * HOUR

describe('how long ago', () => {
  const NOW = new Date('2026-03-20T12:00:00Z')
  beforeAll(() => dynamicActivate('en'))
  beforeEach(() => void vi.useFakeTimers({now: NOW}))
  afterEach(() => void vi.useRealTimers())

  test.each([
    [-HOUR, '0s'],
    [59 * SECOND, '59s'],
    [60 * SECOND, '1m'],
    [HOUR, '1h'],
    [DAY - SECOND, '23h'],
    [DAY, '1d'],
    [7 * DAY - SECOND, '6d'],
    [7 * DAY, '13/03/2026'],
  ])('%i ms', (ago, text) => {
    expect(timeAgo(new Date(NOW.getTime() - ago).toISOString(), translate)).toBe(text)
  })

  test('no time at all', () => expect(timeAgo('soon', translate)).toBe(''))
})

test.each([
  ['both', {order_number: 12, total: '45', currency: 'EUR', is_cod: true}, /12.*€45/],
  ['"true" is not true', {order_number: '12', total: 45, currency: 'EUR', is_cod: 'true'}, /12$/],
  ['an amount of what', {order_number: '12', total: 45, is_cod: true}, /12$/],
  ['not a number', {total: 'much', currency: 'EUR', is_cod: true}, null],
  ['nothing', undefined, null],
])('what a job tells of its order: %s', (_, payload, body) => {
  const told = getJobDisplay(news('job.assigned', payload), translate).body
  if (body) expect(told).toMatch(body)
  else expect(told).toBeNull()
})

test('words of others never reach into the tables of texts', () => {
  for (const type of ['order.constructor', 'booking.toString', 'payout_valueOf']) {
    expect(getMirvakNotificationDisplay(news(type), translate, i18n).title).toMatch(
      /^\w+ .*(order|book|payout)/,
    )
  }
  expect(orderStatusLabel('constructor', translate)).toBeNull()
  expect(orderStatusLabel('preparing', translate)).toBeNull()
})

test.each([
  // What is to be done then stands with the order: a file is not sent back.
  ['return.approved', {}, /is approved$/],
  ['order.return_approved', {}, /is approved$/],
  ['order.dispute_answered', {}, /an answer/],
  ['dispute.resolved', {}, /settled$/],
  ['quote_received', {}, /named you a price/],
  ['return_rejected', {}, /was declined/],
  ['return.requested', {}, /^News about a return/],
  ['payout.completed', {}, /has arrived/],
  ['payout_status', {status: 'rejected'}, /has failed/],
  ['payout_status', {status: 'approved'}, /on its way/],
  ['payout_status', {status: 'pending'}, /^News about a payout/],
])('%s with %o', (type, payload, title) => {
  expect(getMirvakNotificationDisplay(news(type, payload), translate, i18n).title).toMatch(title)
})

test('news of a stay name the days of its house, wherever its guest is', () => {
  const stay = {bookingUnit: 'night', dateFrom: '2027-01-13', dateTo: '2027-01-15'}
  const payload = {serviceTitle: 'Riad', at: '2027-01-12T02:00:00Z', ...stay}
  const tell = (more = {}) =>
    getMirvakNotificationDisplay(news('booking.confirmed', {...payload, ...more}), translate, i18n)
  expect(tell().body).toMatch(/Riad.*13 Jan.*15 Jan/)
  expect(tell({dateFrom: 'soon'}).body).toMatch(/1[12] Jan/)
})

test('a seller reads who has booked', () => {
  const payload = {name: 'Meryem', serviceTitle: 'French', at: '2027-01-12T02:00:00Z'}
  const {body} = getMirvakNotificationDisplay(news('booking.created', payload), translate, i18n)
  expect(body).toMatch(/Meryem.*French.*Jan/)
})

const {backTo} = vi.hoisted(() => ({backTo: vi.fn()}))
vi.mock('@/state/shell/navigation/ref', () => ({backTo}))
afterEach(() => backTo.mockClear())

test.each([
  ['job.assigned', {order_id: 'a', orderId: 'b'}, ['OrderDetail', {orderId: 'a'}]],
  ['job_cancelled', {orderId: 'b'}, ['OrderDetail', {orderId: 'b'}]],
  ['job.cancelled', {order_number: '7'}, undefined],
  ['jobs', {orderId: 'b'}, undefined],
  ['staff.hours', {}, ['MyAvailability']],
  ['order.created', {orderId: 'a'}, ['OrderDetail', {orderId: 'a'}]],
  ['return.approved', {orderId: 'a'}, ['OrderDetail', {orderId: 'a'}]],
  ['order_refunded', {orderId: {$ne: 1}}, ['MyPurchases']],
  ['appointment.moved', {booking_id: 'b'}, ['MyBookingDetail', {bookingId: 'b'}]],
  ['booking_confirmed', {}, ['MyPurchases', {tab: 'bookings'}]],
  ['quote_received', {quoteId: 'q'}, ['MyQuotes', {id: 'q'}]],
  ['quote_requested', {quoteId: 'q'}, ['SellerQuotes']],
  ['dispute.answered', {orderId: 'a'}, ['OrderDetail', {orderId: 'a'}]],
  ['booking_created', undefined, ['BookingsHub']],
  ['stream_live', {streamId: 's'}, ['LiveViewer', {streamId: 's'}]],
  ['battle_result', {}, undefined],
  ['schedule_reminder', undefined, ['Schedule']],
  ['payout_status', {}, ['Wallet']],
  [
    'group_message',
    {channelId: 'c'},
    ['MessagesTab', {screen: 'GroupConversation', params: {conversation: 'c'}, initial: false}],
  ],
  [
    'missed_call',
    {conversationId: 'c', channelId: 'd'},
    ['MessagesTab', 'Messages', {pushToConversation: 'c'}],
  ],
  ['direct_message', {}, undefined],
  ['broadcast_message', {channelId: 'c'}, ['BroadcastChannel', {channelId: 'c'}]],
  ['story_mention', {}, ['HomeTab', 'Home']],
  ['garden.party', {orderId: 'a'}, undefined],
])('%s with %o opens %o', (type, payload, opened) => {
  const navigate = vi.fn()
  openNews({navigate} as never, {type, payload})
  expect([...navigate.mock.calls, ...backTo.mock.calls]).toEqual(opened ? [opened] : [])
})
