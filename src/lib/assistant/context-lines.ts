/*
 * Turns a project, an order or a booking into plain text for the assistant's prompt. A project
 * becomes several labelled lines, while an order and a booking become one list line each, told
 * from the user's side by a flag. The functions are independent of each other and take only the
 * fields they name, so a partial record will do.
 */
import type {Booking} from '@/lib/bookings/api/record'
import type {Project} from '@/lib/business/api/projects'
import {writePrice} from '@/lib/currency/currency'
import {localDateKey} from '@/lib/days'
import type {CommerceOrder} from '@/lib/trade/api/types'

/** What somebody can hand to the assistant, as lines that it reads. */
type ProjectPiece = Pick<Project, 'id' | 'title'> &
  Partial<Pick<Project, 'description' | 'vertical' | 'capabilities' | 'status' | 'publicUrl'>>

export function projectText(project: ProjectPiece): string {
  const {id, title, description, vertical, capabilities = [], status, publicUrl} = project
  const lines = [
    ['Project', title],
    ['Project id', id],
    ['Trying to achieve', description],
    ['Kind', vertical],
    ['Can do', capabilities.join(', ')],
    ['Status', status],
    ['Address', publicUrl],
  ]
  // A field without a value gets no line at all. Missing capabilities default to an empty list,
  // which joins to empty text, so "Can do" disappears too.
  return lines.flatMap(([name, value]) => (value ? [`${name}: ${value}`] : [])).join('\n')
}

type OrderPiece = Pick<
  CommerceOrder,
  | 'productTitle'
  | 'buyerDisplayName'
  | 'buyerHandle'
  | 'sellerDisplayName'
  | 'sellerHandle'
  | 'total'
  | 'currency'
  | 'status'
  | 'createdAt'
>

export function orderLine(order: OrderPiece, isSale: boolean): string {
  const {productTitle, total, currency, status, createdAt = ''} = order
  const other = isSale
    ? `sold to ${order.buyerDisplayName || order.buyerHandle || 'a buyer'}`
    : `bought from ${order.sellerDisplayName || order.sellerHandle || 'a shop'}`
  const price = writePrice(total, currency)
  // The first ten characters of `createdAt` are its date as written: "2026-03-04T22:10Z" gives
  // "2026-03-04", with no shift to the phone's zone.
  return `- ${[productTitle, other, price, status, createdAt.slice(0, 10)].join(', ')}`
}

type BookingPiece = Pick<
  Booking,
  'serviceTitle' | 'customerName' | 'buyerDisplayName' | 'startsAt' | 'status'
>

export function bookingLine(booking: BookingPiece, isWithMe: boolean): string {
  const {serviceTitle, customerName, buyerDisplayName, startsAt, status} = booking
  const by = isWithMe
    ? `booked by ${customerName || buyerDisplayName || 'a customer'}`
    : 'booked by me'
  // By the phone's clock: the assistant is told its zone.
  const start = new Date(startsAt)
  // `toTimeString` begins with local hours and minutes, so its first five characters are "HH:MM";
  // `toISOString` would give UTC and could disagree with the date beside it.
  const at = `${localDateKey(start)} ${start.toTimeString().slice(0, 5)}`
  return `- ${[serviceTitle || 'A service', by, at, status].join(', ')}`
}
