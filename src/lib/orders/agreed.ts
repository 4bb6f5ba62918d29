import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {isRecord, textOrNull} from '@/base/values'
import {objectOf} from '@/lib/api/mirvak/wire'
import type {Booking} from '@/lib/bookings/api/record'
import type {Service} from '@/lib/bookings/api/services/record'
import {isPerson} from '@/lib/bookings/booking-draft'
import {isOpenForBuyer} from '@/lib/bookings/cancellation'
import {meetingPlace, serviceModeWord} from '@/lib/bookings/place'
import {foodOrderExtras, isFoodOrder} from '@/lib/food/order'
import {isPinned} from '@/lib/places/label'
import type {Spot, Way} from '@/lib/places/open-in-maps'
import type {QuoteRequest} from '@/lib/quotes/api/quotes'
import {plateText} from '@/lib/strings/plate'
import {addressLine, isolated} from '@/lib/strings/text'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {addressLines} from './address-lines'
import {hidesContact, hidesCustomer, readable} from './buyer'
import {isFetchedOrder, isFileOrder} from './goods'

/** In the order in which people look for it. */
const LABELS = {
  with: msg`With`,
  thing: msg({message: 'What', context: 'The room or the thing that was booked'}),
  people: msg`People`,
  place: msg`Place`,
  door: msg`At the door`,
  sending: msg`Delivery`,
  vehicle: msg`Vehicle`,
  phone: msg`Phone`,
  email: msg`E-mail`,
  note: msg`Note`,
}

type Key = keyof typeof LABELS
type Told = {[Name in Key]?: unknown} & {spot?: Spot}

/** One thing that a buyer and a seller agreed on. */
export interface Agreed {
  key: Key
  label: string
  text: string
  /** Of a place that the phone's maps can show. */
  spot?: Spot
}

interface Around {
  service?: Service
  /** To the house, for what takes place there. */
  way?: Way
  /** They know how to reach themselves. */
  isBuyer?: boolean
  /** The seller's country, which nobody there writes on a parcel. */
  home?: string
}

/**
 * What was agreed besides the time and the price. Whatever buyers fill in has its line here, and every page that
 * tells of a booking, an order or a request takes it from this list.
 */
export function agreedOf(
  deal: Booking | QuoteRequest | CommerceOrder,
  i18n: I18n,
  around: Around = {},
): Agreed[] {
  const told = 'total' in deal ? ofOrder(deal, i18n, around) : ofVisit(deal, i18n, around)
  return (Object.keys(LABELS) as Key[]).flatMap(key => {
    const text = readable(told[key])
    const spot = key === 'place' ? told.spot : undefined
    return text ? {key, label: i18n._(LABELS[key]), text, spot} : []
  })
}

/** Who serves them, or the rooms and boards that they get. */
const namesOf = (booked: unknown, ofPeople: boolean) =>
  Array.isArray(booked)
    ? booked.flatMap(one =>
        isRecord(one) && isPerson(one) === ofPeople ? (textOrNull(one.name) ?? []) : [],
      )
    : []

/** A point without a street is told in the language of whoever reads it. */
const placeWords = (text: string, i18n: I18n) =>
  text && !isPinned(text) ? text : i18n._(msg`A place on the map`)

/** How many come with a booking. */
export const peopleOf = ({
  partySize,
  capacityUsed,
}: Partial<Pick<Booking, 'partySize' | 'capacityUsed'>>): number => partySize ?? capacityUsed ?? 1

function ofVisit(visit: Booking | QuoteRequest, i18n: I18n, around: Around): Told {
  const {address, details, customerPhone, customerEmail} = visit
  const {resources, note}: Partial<Booking> = 'startsAt' in visit ? visit : {}
  const {service, way, isBuyer} = around
  const people = peopleOf(visit)
  const {make, model, plate} = objectOf(details?.vehicle) ?? {}
  const mode = service?.serviceMode ?? 'in_person'
  // Whoever cancelled is a stranger again.
  const isGone =
    !isBuyer && ('startsAt' in visit ? hidesCustomer(visit) : visit.status === 'cancelled')
  const isThere = mode === 'in_person'
  const isAway = mode === 'remote' || mode === 'phone'
  const point = address && placeWords(address.text, i18n)
  // No field takes a link: the two of them write it to each other.
  const link =
    mode === 'remote' &&
    isOpenForBuyer(visit.status) &&
    (isBuyer
      ? msg`Online. Ask the seller for the link, if you don’t have it.`
      : msg`Online. Send them the link before it begins.`)
  const named = addressLine([point, textOrNull(details?.meeting_spot)]) || meetingPlace(service)
  const label = named || (isThere && way?.words)
  const spot = named ? {...address, label: named} : way?.spot
  return {
    with: addressLine(namesOf(resources, true)),
    // A single room is called as what is booked.
    thing: addressLine(namesOf(resources, false).filter(name => name !== visit.serviceTitle)),
    people: people > 1 && i18n.number(people),
    place: (!isGone && label) || (isAway && (link ? i18n._(link) : serviceModeWord(mode, i18n))),
    spot: !isGone && (address || isThere) ? spot : undefined,
    vehicle: [make, model, readable(plate) && plateText(String(plate))]
      .filter(part => readable(part))
      .join(' '),
    phone: !isGone && (!isBuyer || mode === 'phone') && customerPhone && isolated(customerPhone),
    email: !isBuyer && !isGone && customerEmail,
    note,
  }
}

function ofOrder(order: CommerceOrder, i18n: I18n, {isBuyer, home}: Around): Told {
  const {locale} = i18n
  const {shippingAddress: to, buyerNotes: note, shippingRateName: sending} = order
  if (!isBuyer && hidesContact(order)) return {note}
  const phone = to?.phone && isolated(to.phone)
  // A saved address can stand on what nobody sends anywhere.
  if (isFetchedOrder(order) || isFileOrder(order)) return {phone, note}
  const {address} = foodOrderExtras(order)
  const isParcel = to && !isFoodOrder(order)
  const lines = isParcel
    ? addressLines(to, locale)
    : [address ? placeWords(address.text, i18n) : '']
  const isNear = isParcel && !!home && to.country?.toUpperCase() === home.toUpperCase()
  return {
    // As it is written on the parcel.
    place: (isNear ? addressLines({...to, country: ''}, locale) : lines).join('\n'),
    spot: {...address, label: addressLine(lines)},
    door: address?.instructions,
    sending,
    phone,
    note,
  }
}
