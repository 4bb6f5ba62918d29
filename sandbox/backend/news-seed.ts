import {didOf} from '../world/identities'
import {uuidOf} from '../world/ids'
import type {World} from '../world/world'
import {diaryOf} from './bookings/diary'
import {idBetween} from './chat/conversations'
import {jobsOf} from './jobs-seed'
import {type News, payloadOfJob} from './news'

const HOUR = 3600_000
const DAY = 24
/** What is older was read. What people did was read half an hour ago, with the network's notifications. */
const UNREAD = 30

type Entry = [type: string, hours: number, payload?: Record<string, unknown>]

/** What two people were told during the last ten days: something of every kind. */
export function earlierNews(world: World): News[] {
  return [...entriesOf(world, 'amina', 'youssef'), ...entriesOf(world, 'youssef', 'amina')]
}

function entriesOf(world: World, name: string, friend: string): News[] {
  const did = didOf(name)
  const sold = world.market.orders.find(({sellerDid}) => sellerDid === did)
  const bought = world.market.orders.find(one => one.buyerDid === did && one.status === 'shipped')
  const diary = diaryOf(world)
  const isComing = ({status, starts_at}: {status: string; starts_at: string}) =>
    status === 'confirmed' && Date.parse(starts_at) > Date.now()
  const coming = [...diary.bookings.values()].filter(isComing)
  const visit = coming.find(one => one.customer_did === did)
  const guest = coming.find(one => one.seller_did === did)
  const booking = visit ?? guest
  const jobs = jobsOf(world).all.filter(job => job.did === did)
  const conversationId = idBetween([did, didOf('salma')])
  const entries: Entry[] = [
    ['direct_message', 0.4, {conversationId, name: 'Salma'}],
    ...jobs.map((job, index): Entry => ['job.assigned', 1 + index, payloadOfJob(job)]),
    [
      'order.created',
      3,
      {
        orderId: sold?.id,
        buyerDid: sold?.buyerDid ?? didOf('lea'),
        name: 'Léa',
        productTitle: sold?.productTitle ?? 'Hand-thrown tea bowl',
        total: sold?.total,
        currency: sold?.currency,
      },
    ],
    ['stream_live', 0.2, {streamId: 'stream-youssef', name: 'Youssef', title: 'Bread at six'}],
    ['missed_call', 0.3, {conversationId, name: 'Salma'}],
    ['story_mention', 0.4, {name: friend === 'amina' ? 'Amina' : 'Youssef'}],
    [
      'order.shipped',
      2 * DAY,
      {orderId: bought?.id, productTitle: bought?.productTitle ?? 'Night lantern'},
    ],
    ['schedule_reminder', 2.4 * DAY, {title: 'Glazing, with tea', at: later(-2.3 * DAY)}],
    [
      visit ? 'booking_confirmed' : 'booking_created',
      3 * DAY,
      {
        bookingId: booking?.id,
        serviceTitle: booking && diary.service(booking.service_id).title,
        at: booking?.starts_at,
      },
    ],
    [
      'battle_result',
      4 * DAY,
      {streamId: 'stream-youssef', name: 'Omar', myScore: 31, theirScore: 27},
    ],
    ['staff.hours', 5 * DAY, {storeName: 'Galerie rue du Vent'}],
    ['payout_status', 6.5 * DAY, {status: 'paid', total: 1840, currency: 'MAD'}],
    ['job.cancelled', 7.5 * DAY, {order_number: '10361', duty: 'delivery'}],
    ['order_refunded', 8.6 * DAY, {productTitle: 'Sun hat', total: 120, currency: 'MAD'}],
    ['garden.party', 9.8 * DAY, {title: 'A year with Mirvak', body: 'Thank you for being here.'}],
    [
      'group_message',
      9.9 * DAY,
      {conversationId: uuidOf('group Thursday, table 14'), name: 'Leila'},
    ],
  ]
  return entries
    .map(([type, hours, payload = {}], index) => ({
      id: `news-${name}-${index + 1}`,
      did,
      type,
      payload,
      createdAt: later(-hours),
      readAt: hours > UNREAD ? later(-hours + 1) : null,
    }))
    .sort((a, b) => b.createdAt.localeCompare(a.createdAt))
}

const later = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString()
