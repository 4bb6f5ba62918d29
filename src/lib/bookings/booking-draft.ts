import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {Wire} from '@/lib/api/mirvak/wire'
import type {ServiceArchetype} from '@/lib/bookings/api/archetype'
import type {BookingExtras} from '@/lib/bookings/api/holds'
import type {BookingUnit} from '@/lib/bookings/api/record'
import type {Resource} from '@/lib/bookings/api/resources/resources'
import type {Service} from '@/lib/bookings/api/services/record'
import type {DraftPhoto} from '@/lib/quotes/drafts'
import {validate as isEmail} from '@/lib/strings/email-address'
import {isPhoneStart, toE164} from '@/lib/strings/phone-number'
import type {Coordinates} from '@/platform/location'

/** What somebody picks and writes to book a service. */
export interface Draft {
  /** The day whose times are shown, and the start of the chosen one. */
  day?: string
  slot?: string
  /** The days of a service by the day or the night. */
  from?: string
  to?: string
  /** Whom, or what, it is booked with; nobody means anyone. */
  resourceId?: string
  people: number
  name: string
  email: string
  phone: string
  address: string
  at?: Coordinates
  vehicle: {make: string; model: string; plate: string}
  meetingSpot: string
  note: string
  /** For the seller who has to name a price. */
  description: string
  photos: DraftPhoto[]
}

export const EMPTY_DRAFT: Draft = {
  people: 1,
  name: '',
  email: '',
  phone: '',
  address: '',
  meetingSpot: '',
  note: '',
  description: '',
  vehicle: {make: '', model: '', plate: ''},
  photos: [],
}

/** Not a room, nor a board. */
export const isPerson = ({kind}: {kind?: unknown}) => !kind || kind === 'staff'

/** Among whom, or what, the buyer chooses. One alone is no choice. */
export const choiceOf = (
  {resourceSelection}: Pick<Service, 'resourceSelection'>,
  resources: Resource[],
): Resource[] => (resourceSelection === 'customer_choice' && resources.length > 1 ? resources : [])

/** What changes for somebody who comes for a certain day; nothing where that is the chosen one. */
export function onDay(
  {day, from}: Partial<Draft> = {},
  unit: BookingUnit,
  wanted: string,
): Partial<Draft> | undefined {
  if (unit === 'slot') return day === wanted ? undefined : {day: wanted, slot: undefined}
  return from === wanted ? undefined : {from: wanted, to: undefined}
}

export type Wrong = 'description' | 'time' | 'name' | 'email' | 'phone' | 'address'
export type Errors = {[Field in Wrong]?: MessageDescriptor}

/** A name, and a way to reach whoever comes. What is written has to be right. */
export function validateContact({name, email, phone}: Pick<Draft, 'name' | 'email' | 'phone'>) {
  const errors: Errors = {}
  const address = email.trim()
  const hasNumber = !isPhoneStart(phone)
  if (!name.trim()) errors.name = msg`Enter your name.`
  if (!address && !hasNumber) errors.email = msg`Enter an e-mail address or a phone number.`
  if (address && !isEmail(address)) errors.email = msg`This is not an e-mail address.`
  // A seller elsewhere would reach a stranger by the same digits.
  if (hasNumber && !toE164(phone)) {
    errors.phone = msg`Please enter the whole number, with the country code: +212 …`
  }
  return errors
}

/** What the service can't do without. */
export function validateDetails(
  {address, phone}: Pick<Draft, 'address' | 'phone'>,
  {serviceMode}: Pick<ServiceArchetype, 'serviceMode'>,
): Errors {
  if (serviceMode === 'phone' && isPhoneStart(phone)) {
    return {phone: msg`Enter the phone number that the seller should call.`}
  }
  if (serviceMode !== 'at_customer' || address.trim()) return {}
  return {address: msg`Enter where the seller should come.`}
}

/** What goes along with the hold, and with the booking that is made on it. */
export function buildExtras(draft: Draft, archetype: ServiceArchetype): BookingExtras {
  const {capacity, bookingUnit, serviceMode} = archetype
  const {people, at, from, to} = draft
  const address = draft.address.trim()
  const details = detailsOf(draft, archetype)
  return {
    ...(capacity > 1 && {partySize: people}),
    address:
      serviceMode === 'at_customer' && address
        ? {text: address, lat: at?.latitude ?? null, lng: at?.longitude ?? null}
        : null,
    note: draft.note.trim() || null,
    details: Object.keys(details).length ? details : null,
    ...(bookingUnit !== 'slot' && {bookingUnit, dateFrom: from, dateTo: to}),
  }
}

function detailsOf({people, vehicle, meetingSpot}: Draft, {intake, capacity}: ServiceArchetype) {
  const details: Wire = {}
  if (intake.includes('guests') && capacity > 1) details.guests = people
  const told = Object.entries(vehicle).flatMap(([part, text]) =>
    text.trim() ? [[part, text.trim()]] : [],
  )
  if (intake.includes('vehicle') && told.length) details.vehicle = Object.fromEntries(told)
  if (intake.includes('meeting_spot') && meetingSpot.trim()) {
    details.meeting_spot = meetingSpot.trim()
  }
  return details
}
