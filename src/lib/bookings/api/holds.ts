import {
  anything,
  date,
  having,
  id,
  list,
  map,
  need,
  number,
  or,
  row,
  text,
} from '@/atproto/lexicon/read'
import {registerAccountReset} from '@/base/account-scope'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {idInPath, ifSet} from '@/lib/api/mirvak/request'
import type {Wire} from '@/lib/api/mirvak/wire'
import {readBookingAddress} from '@/lib/bookings/api/address'
import {COMMERCE} from '@/lib/trade/api/request'
import type {BookingAddress} from './address'
import type {BookingUnit} from './record'

/** A time that the backend keeps for a buyer while they pay. */
export interface SlotHold {
  id: string
  serviceId: string
  startsAt: string
  endsAt: string
  resourceIds?: string[]
  expiresAt: string
}

export interface HoldInput {
  serviceId: string
  startsAt: string
  endsAt: string
  resourceIds?: string[]
  customerName?: string
  customerEmail?: string
  customerPhone?: string
  partySize?: number
  bookingUnit?: BookingUnit
  dateFrom?: string
  dateTo?: string
  /** Where the seller should come: too far away, nobody begins to pay. */
  address?: BookingAddress | null
  requestKey?: string
}

const readHold = having({
  id: need(id),
  service_id: or(id, ''),
  starts_at: or(date, ''),
  ends_at: or(date, ''),
  resource_ids: list(id),
  expires_at: or(date, ''),
})

export async function createHold(
  input: HoldInput,
  client = getMirvakApiClient(),
): Promise<SlotHold> {
  const {partySize, bookingUnit, dateFrom, dateTo, address, requestKey} = input
  const hold = unwrap(
    await client.post(`${COMMERCE}/holds`, {
      service_id: input.serviceId,
      starts_at: input.startsAt,
      ends_at: input.endsAt,
      resource_ids: input.resourceIds ?? [],
      customer_name: input.customerName,
      customer_email: input.customerEmail,
      customer_phone: input.customerPhone,
      party_size: partySize,
      capacity_used: partySize,
      ...(address && {address}),
      ...ifSet({booking_unit: bookingUnit, date_from: dateFrom, date_to: dateTo, requestKey}),
    }),
    readHold,
  )
  return {
    id: hold.id,
    serviceId: hold.service_id,
    startsAt: hold.starts_at,
    endsAt: hold.ends_at,
    resourceIds: hold.resource_ids,
    expiresAt: hold.expires_at,
  }
}

/** Gives the time back before the hold runs out. */
export async function deleteHold(id: string, client = getMirvakApiClient()): Promise<void> {
  unwrap(await client.delete(`${COMMERCE}/holds/${idInPath(id)}`))
}

/** What the buyer entered and the payment doesn't carry. */
export interface BookingExtras {
  partySize?: number
  address?: BookingAddress | null
  note?: string | null
  details?: Wire | null
  bookingUnit?: BookingUnit
  dateFrom?: string
  dateTo?: string
}

export const readBookingExtras = row<BookingExtras>({
  partySize: number,
  address: readBookingAddress,
  note: text,
  details: map(anything),
  bookingUnit: text,
  dateFrom: date,
  dateTo: date,
})

/** By hold: whatever step makes the booking finds them here. */
const extras = new Map<string, BookingExtras>()

export const registerBookingExtras = (holdId: string, entered: BookingExtras) => {
  extras.set(holdId, entered)
}
export const bookingExtrasOf = (holdId: string): BookingExtras | undefined => extras.get(holdId)
export const clearBookingExtras = (holdId: string) => {
  extras.delete(holdId)
}

registerAccountReset('booking extras', () => extras.clear())
