import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {type ActionSlots, WORLD} from '@/lib/actions/action'
import {keptPlace} from '@/lib/actions/memory'
import type {Booking} from '@/lib/bookings/api/record'
import {type Nights, nightsWord} from '@/lib/stays/nights'
import type {Stay} from '@/lib/stays/stay'
import {isolated} from '@/lib/strings/text'

/** What a sentence says once its stay is booked. */
export function bookedWords(
  i18n: I18n,
  stay: Pick<Stay, 'title'>,
  nights: Nights,
  {status}: Pick<Booking, 'status'>,
): string {
  const title = isolated(stay.title)
  const days = nightsWord(message => i18n._(message), i18n.locale, nights)
  return status === 'pending_confirmation'
    ? i18n._(msg`${title}, ${days}: the host still has to confirm`)
    : i18n._(msg`${title} is yours: ${days}`)
}

/** What the next stay begins with. */
export const chosenOf = ({where, guests}: ActionSlots) => ({
  ...(where && where.value.id !== WORLD.id && {where: keptPlace(where.value)}),
  ...(guests && {guests: guests.value}),
})
