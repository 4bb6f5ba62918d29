/*
 * Works out which further offers a seller's store page can show, each as an icon, a sentence and a
 * button action. The seller's profile has to arrive first, because the kitchen query needs the
 * handle from it, while the bookable services are asked for by DID alone. An offer with nothing
 * behind it drops out of the list.
 */
import {useLingui} from '@lingui/react/macro'
import {CalendarDays_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/CalendarDays'
import {Pizza_Stroke2_Corner0_Rounded as Pizza} from '@/components/icons/Pizza'
import {useSellerPublicServicesQuery} from '@/state/bookings/queries/services/services'
import {openEatKitchen} from '@/state/food/food-page'
import {useKitchenQuery} from '@/state/food/queries/kitchens'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** What a seller offers besides things: meals and what can be booked. Nobody orders a meal from themselves. */
export function useOtherWays(sellerDid: string, isOwn: boolean) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  // Only members can order a meal.
  const {hasSession} = useSession()
  // For an own store or a guest no DID is passed; without a handle from here, no kitchen is named
  // to the next query either.
  const owner = useProfileQuery({did: isOwn || !hasSession ? undefined : sellerDid})
  const sellerHandle = owner.data?.handle
  const kitchen = useKitchenQuery(sellerHandle ? {sellerDid, sellerHandle} : undefined)
  const offered = useSellerPublicServicesQuery({sellerDid})
  const {data: store} = kitchen
  const menu = store && {
    icon: Pizza,
    sentence: t`You can order food here.`,
    action: {label: t`See the menu`, onPress: () => openEatKitchen(store)},
  }
  // The !! makes both a missing answer and an empty list false, which the filter below then
  // removes.
  const services = !!offered.data?.services.length && {
    icon: Calendar,
    sentence: t`You can book here.`,
    action: {
      label: t`See what can be booked`,
      onPress: () => navigation.push('BookingProfile', {name: sellerDid}),
    },
  }
  return {
    ways: [menu, services].filter(way => !!way),
    isLoading: owner.isLoading || kitchen.isLoading || offered.isLoading,
  }
}
