import type {I18n, MessageDescriptor} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import {stayHours} from '@/components/bookings/service/words'
import type {PlaceKind} from '@/lib/business/draft/draft'
import type {Stay} from '@/lib/stays/stay'
import {stayTerms} from './terms'

const AMENITIES: Record<string, MessageDescriptor> = {
  wifi: msg`Wi-Fi`,
  kitchen: msg`Kitchen`,
  cool: msg`Air conditioning`,
  parking: msg`Parking`,
  pool: msg`Pool`,
  washer: msg`Washing machine`,
  view: msg({message: 'View', context: 'What one sees from a room'}),
  terrace: msg`Terrace`,
  checkin: msg`You let yourself in`,
}

/** The label of an amenity; nothing for a key that has none. */
export const amenityWord = (translate: (message: MessageDescriptor) => string, key: string) =>
  Object.hasOwn(AMENITIES, key) ? translate(AMENITIES[key]!) : undefined

/** What kind of place its host says it is. Of a room nobody knows whether it is one in a home. */
const KINDS: Partial<Record<string, MessageDescriptor>> = {
  riad: msg`Riad`,
  guesthouse: msg`Guesthouse`,
  hotel: msg`Hotel`,
  apartment: msg`Apartment`,
  house: msg`House`,
  camp: msg`Camp`,
} satisfies Partial<Record<PlaceKind, MessageDescriptor>>

/** What somebody wants to know of a room before they take it, a line each. */
export function factsOf(stay: Stay, i18n: I18n): string[] {
  const {kind = '', guests, bedrooms = 0, beds = 0, baths = 0} = stay
  const say = (message: MessageDescriptor) => i18n._(message)
  const room = [
    Object.hasOwn(KINDS, kind) && KINDS[kind],
    stay.whole && msg`The whole place`,
    msg`${plural(guests, {one: '# guest', other: '# guests'})}`,
    bedrooms > 0 && msg`${plural(bedrooms, {one: '# bedroom', other: '# bedrooms'})}`,
    beds > 0 && msg`${plural(beds, {one: '# bed', other: '# beds'})}`,
    baths > 0 && msg`${plural(baths, {one: '# bathroom', other: '# bathrooms'})}`,
  ]
  const terms = stay.termsKnown
    ? [...stayTerms(stay), stay.instant ? msg`Booked at once` : msg`The host confirms each booking`]
    : []
  return [
    room.flatMap(words => (words ? say(words) : [])).join(' · '),
    stayHours(stay, i18n),
    ...terms.map(say),
  ]
}
