import type {I18n, MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {ownWhenOf} from '@/components/bookings/booking-row/details'
import {parseLocalDate} from '@/lib/days'
import type {MirvakNotification} from '@/lib/notifications/api/notifications'
import {
  amountIn,
  detailOf,
  getJobDisplay,
  isOf,
  orderStatusLabel,
  scoreLine,
  type Translate,
  textIn,
} from '@/lib/notifications/own-texts'
import {niceDate} from '@/lib/strings/dates'
import {inReadingOrder} from '@/lib/strings/reading-order'
import {isolated} from '@/lib/strings/text'

interface Display {
  title: string
  body?: string | null
  /** What it is about in money, where the texts don't say it. */
  amount?: string
}

/** A text of the payload inside a sentence. */
function words(payload: MirvakNotification['payload'], name: string) {
  const text = textIn(payload, name)
  return text && isolated(text)
}

/** What a row says. Kinds that are not known here bring their own words. */
export function getMirvakNotificationDisplay(
  notification: MirvakNotification,
  _: Translate,
  i18n: I18n,
): Display {
  const {type, payload} = notification
  const text = (name: string) => textIn(payload, name)
  const name = words(payload, 'name') ?? _(msg`Somebody`)

  if (isOf(type, 'job')) return getJobDisplay(notification, _)
  if (type.startsWith('staff.')) {
    return {title: _(msg`Your hours have changed`), body: text('storeName')}
  }
  if (isOf(type, 'order', 'return', 'dispute')) return orderDisplay(notification, _)
  const price = known(PRICES, type)
  if (price) return {title: _(price), body: text('serviceTitle')}
  if (isOf(type, 'booking', 'appointment')) {
    // Sellers are told who it is: several people can come to one lesson.
    return {
      title: _(known(BOOKINGS, detailOf(type)) ?? msg`News about a booking`),
      body: [words(payload, 'name'), plan('serviceTitle', visit())]
        .filter(Boolean)
        .join(_(msg`, `)),
    }
  }
  if (isOf(type, 'payout', 'payment')) {
    const status = text('status') ?? detailOf(type)
    const kind = isOf(type, 'payout') ? PAYOUTS : PAYMENTS
    return {title: _(known(kind, status) ?? kind.other), amount: amountIn(payload)}
  }
  if (isOf(type, 'battle')) {
    const score = scoreLine(payload)
    if (!score) return {title: _(msg`${name} wants a battle with you`)}
    return {title: _(msg`Your battle with ${name} is over`), body: inReadingOrder(score)}
  }
  switch (type) {
    case 'schedule_reminder':
      return {
        title: _(msg`Starting soon`),
        body: plan('title', niceDate(i18n, text('at') ?? '', 'medium')),
      }
    case 'stream_live':
      return {title: _(msg`${name} is live`), body: text('title')}
    case 'gift_received':
      return {title: _(msg`${name} sent you a gift`)}
    case 'cohost_invite':
      return {title: _(msg`${name} invites you to go live together`), body: text('title')}
    case 'moderator_added':
      return {title: _(msg`You now help to moderate a live stream`), body: text('title')}
    case 'moderator_removed':
      return {title: _(msg`You no longer moderate a live stream`), body: text('title')}
    case 'goal_completed':
      return {title: _(msg`Your live stream has reached its goal`), body: text('title')}
    case 'viewer_milestone':
      return {title: _(msg`Your live stream is drawing a crowd`), body: text('title')}
    case 'direct_message':
    case 'group_message':
    case 'broadcast_message':
      return {title: _(msg`${name} wrote to you`)}
    case 'incoming_call':
      return {title: _(msg`${name} called you`)}
    case 'missed_call':
      return {title: _(msg`You missed a call from ${name}`)}
    case 'story_reply':
      return {title: _(msg`${name} replied to your story`)}
    case 'story_mention':
      return {title: _(msg`${name} mentioned you in a story`)}
    default:
      return {title: text('title') ?? _(msg`News for you`), body: text('body')}
  }

  /** By the clocks and the days of the place, as far as these are told. */
  function visit() {
    const startsAt = text('at') ?? ''
    if (Number.isNaN(Date.parse(startsAt))) return undefined
    const [dateFrom, dateTo] = ['dateFrom', 'dateTo'].map(name => {
      const day = text(name)
      return day && parseLocalDate(day) ? day : undefined
    })
    const [bookingUnit, timezone] = ['bookingUnit', 'timezone'].map(text)
    const about = {startsAt, endsAt: startsAt, bookingUnit, timezone, dateFrom, dateTo}
    const {when, zoneNote} = ownWhenOf(about, i18n)
    return [when, zoneNote].filter(Boolean).join(' · ')
  }

  /** Something with a name and a time, as far as they are told. */
  function plan(title: string, when: string | undefined) {
    const told = [words(payload, title), when && isolated(when)].filter(Boolean)
    return inReadingOrder(told.join(_(msg`, `)))
  }
}

function orderDisplay({type, payload}: MirvakNotification, _: Translate): Display {
  const product = textIn(payload, 'productTitle')
  const amount = amountIn(payload)
  const status = detailOf(type)
  const returned = isOf(type, 'return') ? status : isOf(status, 'return') && detailOf(status)
  if (returned) return {title: _(known(RETURNS, returned) ?? RETURNS.other), body: product, amount}
  const argued = isOf(type, 'dispute') ? status : isOf(status, 'dispute') && detailOf(status)
  const answer = argued && known(DISPUTES, argued)
  if (answer) return {title: _(answer), body: product}
  if (status !== 'created') {
    // How it stands then is told on its page: what is fetched can be had, the rest is prepared.
    const confirmed = status === 'confirmed' && _(msg`The shop has confirmed your order`)
    const title = confirmed || orderStatusLabel(status, _) || _(msg`News about an order`)
    return {title, body: product, amount}
  }
  const name = words(payload, 'name')
  const what = words(payload, 'productTitle')
  const body = name && what ? _(msg`${name} ordered ${what}`) : (product ?? name)
  return {title: _(msg`A new order`), body, amount}
}

/** The word comes from outside. */
const known = (table: Record<string, MessageDescriptor>, word: string) =>
  Object.hasOwn(table, word) ? table[word] : undefined

const BOOKINGS: Record<string, MessageDescriptor> = {
  confirmed: msg`Booking confirmed`,
  cancelled: msg`Booking cancelled`,
  created: msg`A new booking`,
  requested: msg`A new booking`,
  reminder: msg`A booking is coming up`,
  moved: msg`Your booking was moved`,
}

/** What is asked of a seller, and what became of it. */
const PRICES: Record<string, MessageDescriptor> = {
  quote_requested: msg`Somebody asks you for a price`,
  quote_received: msg`A seller has named you a price`,
  quote_refused: msg`A seller can’t take your request`,
  quote_accepted: msg`Your price was accepted`,
  quote_declined: msg`Your price was declined`,
}

const RETURNS: Record<string, MessageDescriptor> = {
  approved: msg`Your return is approved`,
  rejected: msg`Your return was declined`,
  other: msg`News about a return`,
}

const DISPUTES: Record<string, MessageDescriptor> = {
  opened: msg`A buyer has complained`,
  answered: msg`There is an answer to the complaint`,
  resolved: msg`The dispute is settled`,
}

const ARRIVED = msg`Your payout has arrived`
const FAILED = msg`Your payout has failed`
const ON_ITS_WAY = msg`Your payout is on its way`

const PAYOUTS: Record<string, MessageDescriptor> = {
  paid: ARRIVED,
  completed: ARRIVED,
  failed: FAILED,
  rejected: FAILED,
  approved: ON_ITS_WAY,
  processing: ON_ITS_WAY,
  other: msg`News about a payout`,
}

const PAYMENTS: Record<string, MessageDescriptor> = {
  received: msg`A payment has arrived`,
  failed: msg`A payment has failed`,
  other: msg`News about a payment`,
}
