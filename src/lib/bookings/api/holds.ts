import {anything, date, map, number, row, text} from '@/atproto/lexicon/read'
import {registerAccountReset} from '@/base/account-scope'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {idInPath, ifSet} from '@/lib/api/mirvak/request'
import type {Wire} from '@/lib/api/mirvak/wire'
import {readWire} from '@/lib/api/mirvak/wire'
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
  requestKey?: string
}

export async function createHold(
  input: HoldInput,
  client = getMirvakApiClient(),
): Promise<SlotHold> {
  const {partySize, bookingUnit, dateFrom, dateTo, requestKey} = input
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
      ...ifSet({booking_unit: bookingUnit, date_from: dateFrom, date_to: dateTo, requestKey}),
    }),
    readWire,
  )
  return {
    id: hold.id as string,
    serviceId: hold.service_id as string,
    startsAt: hold.starts_at as string,
    endsAt: hold.ends_at as string,
    resourceIds: hold.resource_ids as string[] | undefined,
    expiresAt: hold.expires_at as string,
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
