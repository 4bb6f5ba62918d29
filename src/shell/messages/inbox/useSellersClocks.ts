import {useLingui} from '@lingui/react/macro'
import {bookedHours, cityOfZone} from '@/lib/bookings/when'
import {useTeamZone} from '@/state/bookings/queries/services/place-zone'
import type {InboxBooking} from '@/state/messages/inbox-island/rows'
import {usePhonesZone} from '@/state/places/phones-zone'

/**
 * Says that what others have booked with the user is told by the phone's clocks, in words for the island's small rows.
 * Nothing where the shop has the same hour; without such bookings nobody is asked.
 */
export function useSellersClocks(bookings: readonly InboxBooking[]): string | undefined {
  const {t} = useLingui()
  const at = bookedHours(bookings.flatMap(({booking, withYou}) => (withYou ? booking : [])))
  const zone = usePhonesZone(useTeamZone({isAsked: at.length > 0}), at)
  if (!at.length || !zone) return
  const city = cityOfZone(zone)
  return t`Local time in ${city}`
}
