import type {I18n} from '@lingui/core'
import {useLingui} from '@lingui/react/macro'
import {ownWhenOf} from '@/components/bookings/booking-row/details'
import {bookingLine, orderLine, projectText} from '@/lib/assistant/context-lines'
import type {Booking} from '@/lib/bookings/api/record'
import {isOpenForBuyer} from '@/lib/bookings/cancellation'
import {formatBookingDate} from '@/lib/bookings/when'
import type {Project} from '@/lib/business/api/projects'
import {isUnderWay} from '@/lib/orders/sale'
import {otherOf} from '@/shell/messages/inbox/pages/OrdersPage'
import {CONTEXT_ROOM} from '@/state/messages/inbox-island/chat-lines'
import type {InboxData} from '@/state/messages/inbox-island/data'

/** Stands for a conversation that is still to be picked. */
export const CHAT_PIECE = 'chat'

export interface Piece {
  key: string
  title: string
  /** With whom, or when: of a thing one has often sold, each can be told from the others. */
  note: string
  /** As the assistant reads it. */
  line: string
  /** An order or booking of the user's business. */
  isSale: boolean
  kind: 'project' | 'order' | 'booking'
}

/** A booking of one's own has the day of its place, one with the user that of the phone. */
function dayOf(booking: Booking, withYou: boolean, i18n: I18n): string {
  const {day, timeZone}: ReturnType<typeof ownWhenOf> | {day: string; timeZone?: string} = withYou
    ? {day: booking.startsAt}
    : ownWhenOf(booking, i18n)
  return formatBookingDate(day, i18n.locale, timeZone)
}

/** What can be handed to the assistant: what the user runs, and the orders and bookings that are still on. */
export function usePieceText(
  {orders, bookings}: Pick<InboxData, 'orders' | 'bookings'>,
  projects: readonly Project[] = [],
) {
  const {t, i18n} = useLingui()
  const open = orders.rows.filter(({order}) => isUnderWay(order))
  const booked = bookings.rows.filter(({booking}) => isOpenForBuyer(booking.status))
  const pieces: Piece[] = [
    ...projects.map(project => ({
      key: `project:${project.id}`,
      kind: 'project' as const,
      isSale: false,
      title: project.title || t`A business`,
      note: '',
      line: projectText(project),
    })),
    ...open.map(({key, order, sold}) => ({
      key: `order:${key}`,
      kind: 'order' as const,
      isSale: sold,
      title: order.productTitle || t`An order`,
      note: otherOf(order, sold),
      line: orderLine(order, sold),
    })),
    ...booked.map(({key, booking, withYou}) => ({
      key: `booking:${key}`,
      kind: 'booking' as const,
      isSale: withYou,
      title: booking.serviceTitle || t`A booking`,
      note: dayOf(booking, withYou, i18n),
      line: bookingLine(booking, withYou),
    })),
  ]
  /** The chosen pieces as one text, and how many of them there was room for. */
  const build = (chosen: readonly string[]) => {
    let text = ''
    let count = 0
    for (const {key, line} of pieces) {
      if (!chosen.includes(key)) continue
      const next = text ? `${text}\n${line}` : line
      if (next.length > CONTEXT_ROOM) continue
      text = next
      count++
    }
    return {text, count}
  }
  return {pieces, build}
}
