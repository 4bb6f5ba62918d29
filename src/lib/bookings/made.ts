import {date, id, list, need, number, row, text} from '@/atproto/lexicon/read'
import {DAY} from '@/base/time'
import {getMirvakApiClient, MirvakApiError} from '@/lib/api/mirvak/client'
import {readWire} from '@/lib/api/mirvak/wire'
import {readBookingAddress} from '@/lib/bookings/api/address'
import {
  type BookingInput,
  createBooking,
  knownBookings,
  listBookings,
  type WalkInInput,
} from '@/lib/bookings/api/bookings'
import {bookingExtrasOf, clearBookingExtras} from '@/lib/bookings/api/holds'
import type {Booking} from '@/lib/bookings/api/record'
import {movedTo} from '@/lib/bookings/bookings'
import {isOpenForBuyer} from '@/lib/bookings/cancellation'
import {isCancelledError} from '@/lib/errors/kinds'

/** A time that is held, and since when, by the backend's clock. */
export type HeldBooking = BookingInput & {
  holdId: string
  serviceId: string
  heldAt: string
}

export const readHeldBooking = row<HeldBooking>({
  holdId: need(id),
  serviceId: need(id),
  heldAt: need(date),
  startsAt: date,
  endsAt: date,
  resourceIds: list(id),
  customerNote: text,
  note: text,
  partySize: number,
  capacityUsed: number,
  address: readBookingAddress,
  details: readWire,
  bookingUnit: text,
  dateFrom: date,
  dateTo: date,
  timezone: text,
})

/** What the backend's clock says is known to less than that. */
const CLOCKS_MS = 60_000

/** The booking that was made on a hold although nobody heard of it. */
export function bookingMadeOn(
  {serviceId, startsAt = '', heldAt, dateFrom}: Omit<HeldBooking, 'holdId'>,
  bookings: readonly Booking[],
): Booking | undefined {
  // The hours of a stay are its seller's: only the days were chosen.
  const isSameTime = (booking: Booking) =>
    dateFrom ? booking.dateFrom === dateFrom : Date.parse(booking.startsAt) === Date.parse(startsAt)
  return unheardSince(
    heldAt,
    bookings.filter(booking => booking.serviceId === serviceId && isSameTime(booking)),
  )
}

const unheardSince = (time: string, bookings: readonly Booking[]): Booking | undefined =>
  bookings
    .filter(({createdAt = ''}) => Date.parse(createdAt) >= Date.parse(time) - CLOCKS_MS)
    .filter(({id}) => !knownBookings.has(id))
    .sort((a, b) => Date.parse(b.createdAt ?? '') - Date.parse(a.createdAt ?? ''))[0]

/** A seller's bookings that begin then. Whole days have the hours of the shop: these can be `off` by so much. */
async function listAt(startsAt: string, off: number, sellerDid?: string): Promise<Booking[]> {
  const time = Date.parse(startsAt)
  const [from, to] = [time - off, time + off + 1000].map(at => new Date(at).toISOString())
  const {bookings} = await listBookings({role: 'seller', sellerDid, from, to, limit: 100})
  return bookings.filter(
    one => Math.abs(Date.parse(one.startsAt) - time) <= (one.dateFrom ? off : 0),
  )
}

/** Somebody at the counter who was written down since then, by the backend's clock. */
export async function findWalkIn(
  {serviceId, startsAt, customerName}: WalkInInput,
  {since, sellerDid}: {since: string; sellerDid?: string},
): Promise<Booking | undefined> {
  const bookings = await listAt(startsAt, DAY, sellerDid)
  return unheardSince(
    since,
    bookings.filter(
      one =>
        one.serviceId === serviceId &&
        one.customerName === customerName &&
        isOpenForBuyer(one.status),
    ),
  )
}

/** The booking that took the place of one that was moved, if it stands at that time. */
export const findMoved = async (moved: Booking, startsAt: string): Promise<Booking | undefined> =>
  movedTo(moved, await listAt(startsAt, DAY / 4, moved.sellerDid))

/** The booking that the backend has made on a hold, if there is one. */
export async function findMade(
  {holdId, dateFrom = bookingExtrasOf(holdId)?.dateFrom, ...held}: HeldBooking,
  client = getMirvakApiClient(),
): Promise<Booking | undefined> {
  const {bookings} = await listBookings({role: 'buyer', limit: 100}, client)
  const made = bookingMadeOn({...held, dateFrom}, bookings)
  if (!made) return undefined
  knownBookings.add(made.id)
  clearBookingExtras(holdId)
  return made
}

/**
 * Makes the booking of a hold. Its answer can get lost, and a second try be refused because the first one
 * was heard: whatever fails, the buyer's bookings tell what came of it.
 */
export async function bookOnHold(
  held: HeldBooking,
  client = getMirvakApiClient(),
): Promise<Booking> {
  const {heldAt: _, ...input} = held
  try {
    return await createBooking(input, client)
  } catch (error) {
    if (isCancelledError(error)) throw error
    // When they can't be read, nothing is known, and that is what the caller hears.
    const made = await findMade(held, client)
    if (!made) throw error
    return made
  }
}

/** The backend has not heard yet that a hold is paid. */
export const isUnheard = (error: unknown): boolean =>
  error instanceof MirvakApiError && error.status === 402

/** The backend said no, and will say so again. Somebody who has to sign in first was not answered yet. */
export const isRefusal = (error: unknown): boolean =>
  error instanceof MirvakApiError &&
  error.status >= 400 &&
  error.status < 500 &&
  ![401, 408, 429].includes(error.status)
