import type {I18n, MessageDescriptor} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import {termsOf} from '@/components/bookings/service/facts'
import {stayHours} from '@/components/bookings/service/words'
import type {Stay} from '@/lib/stays/stay'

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

/** What somebody wants to know of a room before they take it, a line each. */
export function factsOf(stay: Stay, i18n: I18n): string[] {
  const {guests, bedrooms = 0, beds = 0, baths = 0} = stay
  const say = (message: MessageDescriptor) => i18n._(message)
  const room = [
    stay.whole && msg`The whole place`,
    msg`${plural(guests, {one: '# guest', other: '# guests'})}`,
    bedrooms > 0 && msg`${plural(bedrooms, {one: '# bedroom', other: '# bedrooms'})}`,
    beds > 0 && msg`${plural(beds, {one: '# bed', other: '# beds'})}`,
    baths > 0 && msg`${plural(baths, {one: '# bathroom', other: '# bathrooms'})}`,
  ]
  // A row of a search doesn't tell the terms for certain.
  const terms = stay.termsKnown
    ? [
        ...termsOf({
          cancellationWindowHours: stay.cancelHours,
          nonRefundableDeposit: stay.nonRefundable,
        }),
        stay.instant ? msg`Booked at once` : msg`The host confirms each booking`,
      ]
    : []
  return [
    room.flatMap(words => (words ? say(words) : [])).join(' · '),
    stayHours(stay, i18n),
    ...terms.map(say),
  ]
}
