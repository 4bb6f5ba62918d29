import {useLingui} from '@lingui/react/macro'
import {PinLocation_Stroke2_Corner0_Rounded as Place} from '@/components/icons/PinLocation'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {openInMaps, type Spot} from '@/lib/places/open-in-maps'
import {wayToShop} from '@/lib/shop/shop-profile/place'
import {nameOrHandle} from '@/lib/strings/display-names'
import {NON_BREAKING_SPACE} from '@/lib/strings/text'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {givenName} from '@/lib/trade/shop-name'
import {useKitchenPlace} from '@/state/food/place'
import {useKitchenQuery} from '@/state/food/queries/kitchens'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useStoreProfileQuery} from '@/state/shop/queries/store'

/** Where somebody fetches what they buy, and from whom: a row for each shop. */
export const PickupPlaces = ({sellers, title}: {sellers: readonly string[]; title?: string}) => (
  <Surface title={title}>
    {sellers.map(did => (
      <PickupPlace key={did} sellerDid={did} />
    ))}
  </Surface>
)

/** Where something is fetched. A kitchen can cook in another town than the one where its owner's shop is. */
export function usePickup(
  sellerDid = '',
  meal?: CommerceOrder,
): {
  words: string
  /** What the phone's maps can show. */
  spot?: Spot
} {
  const {t} = useLingui()
  const kitchen = useKitchenQuery(meal)
  const shop = useStoreProfileQuery(sellerDid, !meal)
  const cooksAt = useKitchenPlace(kitchen.data)
  if (kitchen.isLoading || shop.isLoading || cooksAt === undefined) {
    return {words: NON_BREAKING_SPACE}
  }
  const {lat, lng} = kitchen.data?.place ?? {}
  const label = cooksAt || (!meal && shop.data && wayToShop(shop.data)) || ''
  const isOnMap = typeof lat === 'number' && typeof lng === 'number'
  return {
    words: label || (isOnMap ? t`Its place is on the map` : t`The shop tells you where`),
    spot: label || isOnMap ? {label, lat, lng} : undefined,
  }
}

interface PickupProps {
  sellerDid: string
  /** The order, where it is one of food. */
  meal?: CommerceOrder
}

export function PickupPlace({sellerDid, meal}: PickupProps) {
  const {t} = useLingui()
  const {data: store, isLoading} = useStoreProfileQuery(sellerDid)
  const shop = givenName(store?.storeName)
  // A shop that nobody has named is known by its owner.
  const {data: owner} = useProfileQuery({did: isLoading || shop ? undefined : sellerDid})
  const name = shop ?? nameOrHandle(owner)
  const {words, spot} = usePickup(sellerDid, meal)
  return (
    <Row
      testID="pickupPlace"
      icon={Place}
      title={words}
      titleLines={4}
      subtitle={name && t`You pick it up from ${name}.`}
      subtitleLines="all"
      chevron={!!spot}
      accessibilityHint={spot && t`Shows it in your phone’s maps`}
      onPress={spot && (() => openInMaps(spot))}
    />
  )
}
