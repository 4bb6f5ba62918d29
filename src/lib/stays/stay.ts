import {isRecord} from '@/base/values'
import {fieldOf, firstOf, numberOf, textsOf, type Wire} from '@/lib/api/mirvak/wire'
import {fixedPriceOf} from '@/lib/bookings/api/archetype'
import type {PaymentMode, Service} from '@/lib/bookings/api/services/record'
import type {NearPlace} from '@/lib/places/api/places'
import {plainTitle} from '@/lib/shop/listings/plain-title'
import {twoDigits} from '@/lib/strings/clock'
import {matches} from '@/lib/strings/find'
import {type Amenity, amenitiesOf} from './amenities'
import {type Gradient, gradientFor} from './gradient'

/** A bed for the night, as every page shows it. */
export interface Stay {
  id: string
  title: string
  kind?: string
  /** Nobody else lives there. */
  whole: boolean
  area: string
  address?: string
  about: string
  /** Of one night. Without one, its host names it for each guest. */
  price: number | null
  currency: string
  photos: string[]
  gradient: Gradient
  rating: number
  reviews: number
  superhost: boolean
  cancelHours?: number
  nonRefundable?: boolean
  freeCancellation: boolean
  /** What is taken from the card of whoever doesn't come. */
  noShowFeeCents?: number
  /** Booked without the host's yes. */
  instant: boolean
  paymentMode?: PaymentMode
  depositType?: string
  depositValue?: number
  /** It comes from its own record, not from a row of a search. */
  termsKnown: boolean
  guests: number
  bedrooms?: number
  beds?: number
  baths?: number
  amenities: Amenity[]
  host: {name: string; sub: string; avatar?: string}
  houseRules?: string
  /** "15:00" */
  checkInTime: string
  checkOutTime: string
  sellerDid: string
  sellerHandle?: string
  projectId?: string
}

const CHECK_IN = '15:00'
const CHECK_OUT = '11:00'
const PAYMENT_MODES: readonly unknown[] = ['full', 'deposit', 'card_hold', 'on_arrival']

const textOf = (value: unknown) => (typeof value === 'string' && value.trim()) || undefined
const amountOf = (value: unknown) => numberOf(value) ?? undefined
const wholeOf = (value: unknown, least: number) =>
  Math.max(least, Math.round(numberOf(value) ?? least))

function flagOf(value: unknown): boolean | undefined {
  if (value === true || value === 'true' || value === 1) return true
  return value === false || value === 'false' || value === 0 ? false : undefined
}

/** "9:30:00" and the like as "09:30". */
function clockOf(value: unknown): string | undefined {
  const [, hours, minutes] = /^(\d{1,2}):(\d{2})(?::\d{2})?$/.exec(textOf(value) ?? '') ?? []
  if (!hours || !minutes || Number(hours) > 23 || Number(minutes) > 59) return undefined
  return `${twoDigits(hours)}:${minutes}`
}

function isWhole(details: Wire): boolean {
  for (const name of ['whole', 'entire_place', 'entire']) {
    const flag = flagOf(details[name])
    if (flag !== undefined) return flag
  }
  return /^(entire|whole)/i.test(textOf(details.place_type) ?? '')
}

function hostOf(service: Service): Stay['host'] {
  const [name, handle] = [service.sellerDisplayName, service.sellerHandle].map(textOf)
  return {
    name: name ?? handle ?? '',
    sub: name && handle && name !== handle ? `@${handle}` : '',
    avatar: textOf(service.sellerAvatar),
  }
}

/** A row of a search, with the service's own record as soon as that is there. */
export function stayFromService(service: Service, detail?: Service): Stay {
  const row: Wire = {...service}
  const whole: Wire | undefined = detail && {...detail}
  // The terms are those of one record: nothing of an older row may stand beside them.
  const terms = whole ?? row
  const latest = (name: string) => (whole && fieldOf(whole, name)) ?? fieldOf(row, name)
  const details: Wire = {
    ...(isRecord(service.details) && service.details),
    ...(isRecord(detail?.details) && detail.details),
  }
  const cancelHours = amountOf(fieldOf(terms, 'cancellationWindowHours'))
  const nonRefundable = flagOf(fieldOf(terms, 'nonRefundableDeposit'))
  const paymentMode = latest('paymentMode')
  return {
    id: service.id,
    title: plainTitle(textOf(service.title) ?? ''),
    kind: textOf(firstOf(details, 'kind', 'room_type', 'type')),
    whole: isWhole(details),
    area: textOf(fieldOf(row, 'sellerCity')) ?? '',
    address: textOf(latest('locationNote')),
    about: textOf(service.description) ?? '',
    price: fixedPriceOf(detail ?? service),
    currency: textOf(latest('currency'))?.toUpperCase() ?? '',
    photos: textsOf(service.images),
    gradient: gradientFor(service.id),
    rating: numberOf(fieldOf(row, 'averageRating')) ?? 0,
    reviews: wholeOf(fieldOf(row, 'reviewCount'), 0),
    superhost: details.superhost === true,
    cancelHours,
    nonRefundable,
    freeCancellation: (cancelHours ?? 0) > 0 && nonRefundable === false,
    noShowFeeCents: amountOf(fieldOf(terms, 'noShowFeeCents')),
    instant: latest('confirmationMode') === 'auto',
    paymentMode: PAYMENT_MODES.includes(paymentMode) ? (paymentMode as PaymentMode) : undefined,
    depositType: textOf(latest('depositType')),
    depositValue: amountOf(latest('depositValue')),
    termsKnown: detail !== undefined,
    guests: wholeOf(service.capacity, 1),
    bedrooms: amountOf(details.bedrooms),
    beds: amountOf(details.beds),
    baths: amountOf(firstOf(details, 'baths', 'bathrooms')),
    amenities: amenitiesOf(details.amenities),
    host: hostOf(service),
    houseRules: textOf(firstOf(details, 'house_rules', 'rules')),
    checkInTime: clockOf(latest('checkInTime')) ?? CHECK_IN,
    checkOutTime: clockOf(latest('checkOutTime')) ?? CHECK_OUT,
    sellerDid: service.sellerDid,
    sellerHandle: textOf(service.sellerHandle),
    projectId: textOf(latest('projectId')),
  }
}

const SPOT = [
  'id',
  'name',
  'address',
  'city',
  'lat',
  'lng',
  'phone',
  'website',
  'rating',
  'ratingsCount',
  'km',
  'attribution',
] as const

/** A place to sleep that the map knows, whether it can be booked here or not. */
export type StaySpot = Pick<NearPlace, (typeof SPOT)[number]> & {
  photos: string[]
  gradient: Gradient
}

export const spotOf = (place: NearPlace): StaySpot => ({
  ...(Object.fromEntries(SPOT.map(name => [name, place[name]])) as Pick<
    NearPlace,
    (typeof SPOT)[number]
  >),
  photos: place.photos.length ? place.photos : place.photoUrls,
  gradient: gradientFor(place.id),
})

/** All of them: first those whose title or town holds the text, then the better rated ones. */
export function rankStays(stays: readonly Stay[], text: string): Stay[] {
  const named = new Set(stays.filter(({title, area}) => matches(text, title, area)))
  return stays.toSorted(
    (a, b) => Number(named.has(b)) - Number(named.has(a)) || b.rating - a.rating,
  )
}
