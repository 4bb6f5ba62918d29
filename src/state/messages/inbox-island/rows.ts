import type {I18n} from '@lingui/core'
import {timeOf} from '@/base/time'
import type {Booking} from '@/lib/bookings/api/record'
import {isOpenForBuyer} from '@/lib/bookings/cancellation'
import type {ChatMember} from '@/lib/messages/api/types'
import type {Chat} from '@/lib/messages/merge'
import {chatName, lastWords, memberName, type Reader} from '@/lib/messages/preview'
import {isBookingOrder} from '@/lib/orders/goods'
import {beginsAt, isUnderWay, saleFromBooking, stepOf} from '@/lib/orders/sale'
import type {CommerceOrder} from '@/lib/trade/api/types'

/** A conversation of either chat service, as the islands show it. */
export interface InboxChat {
  key: string
  name: string
  avatar: string | null
  /** The last words said; may be empty. */
  preview: string
  unread: number
  /** When the last message came; 0 when there is none. */
  time: number
  pinned: boolean
  archived: boolean
  muted: boolean
  group: boolean
  request: boolean
  /** By which service its page opens. */
  source: 'network' | 'own'
  convoId: string
  /** By which id its screen opens. */
  opensAs: string
  /** The conversation's page shows them until their profiles are there. */
  members: (Member & {name: string})[]
  /** Between two: the other one. */
  partner?: Member
}

type Member = Pick<ChatMember, 'did' | 'handle' | 'displayName' | 'avatar'>

export function chatRow(i18n: I18n, chat: Chat, reader: Reader): InboxChat {
  const {key, convo, own, isGroup} = chat
  const members = ((convo ?? own)?.members ?? []) as Member[]
  const other = members.find(({did}) => did !== reader.did) ?? members[0]
  return {
    key,
    name: chatName(i18n, chat, reader.did),
    group: isGroup,
    avatar: (isGroup ? own?.avatarUrl : other?.avatar) ?? null,
    preview: lastWords(i18n, chat, reader).text,
    unread: chat.unread,
    time: chat.at,
    muted: chat.isMuted,
    pinned: chat.isPinned,
    archived: chat.isArchived,
    request: chat.isRequest,
    source: convo ? 'network' : 'own',
    convoId: convo?.id ?? own?.id ?? '',
    opensAs: convo?.id ?? ((!isGroup && own?.rizazadConvoId) || own?.id) ?? '',
    partner: isGroup ? undefined : other,
    members: members.map(member => ({...member, name: memberName(i18n, member)})),
  }
}

export const isActiveChat = ({archived, request}: InboxChat) => !archived && !request

interface Row {
  needsYou: boolean
  time: number
}
const inOrder = (a: Row, b: Row) => Number(b.needsYou) - Number(a.needsYou) || b.time - a.time

export interface InboxOrder extends Row {
  key: string
  order: CommerceOrder
  sold: boolean
}

/** Sales and purchases together: what needs the seller first, then the newest. */
export function orderRows(sales: CommerceOrder[], purchases: CommerceOrder[]): InboxOrder[] {
  const row = (order: CommerceOrder, sold: boolean): InboxOrder => ({
    key: `${sold ? 'sold' : 'bought'}-${order.id}`,
    order,
    sold,
    time: timeOf(order.createdAt),
    needsYou: sold && (stepOf(order) === 'confirm' || order.status === 'disputed'),
  })
  // What is sold with a booking stands there. One that waits can be on a later page of all sales.
  const goods = sales.filter(order => !isBookingOrder(order))
  const known = new Map(goods.map(order => [order.id, order]))
  return [
    ...[...known.values()].map(order => row(order, true)),
    ...purchases.map(order => row(order, false)),
  ].sort(inOrder)
}

export interface InboxBooking extends Row {
  key: string
  booking: Booking
  /** The user serves it. */
  withYou: boolean
}

export function bookingRows(served: Booking[], made: Booking[]): InboxBooking[] {
  const row = (booking: Booking, withYou: boolean): InboxBooking => ({
    key: `${withYou ? 'with' : 'by'}-${booking.id}`,
    booking,
    withYou,
    time: timeOf(beginsAt(saleFromBooking(booking))),
    needsYou: withYou && booking.status === 'pending_confirmation',
  })
  return [
    ...served.map(booking => row(booking, true)),
    ...made.map(booking => row(booking, false)),
  ].sort(inOrder)
}

const isSameDay = (a: Date, b: Date) => a.toDateString() === b.toDateString()

/** The bookings of a day that are still on, the earliest first. */
export const bookingsOf = (day: Date, rows: readonly InboxBooking[]) =>
  rows
    .filter(({booking}) => isOpenForBuyer(booking.status))
    .filter(({time}) => time > 0 && isSameDay(new Date(time), day))
    .sort((a, b) => a.time - b.time)

/** What one has bought and not got yet. */
export const purchasesUnderWay = (rows: readonly InboxOrder[]) =>
  rows.filter(({sold, order}) => !sold && isUnderWay(order))

/** The conversations with something unread that nobody has silenced, the newest first. */
export const unreadChats = (chats: readonly InboxChat[]) =>
  chats
    .filter(chat => isActiveChat(chat) && chat.unread > 0 && !chat.muted)
    .sort((a, b) => b.time - a.time)
