import {useLingui} from '@lingui/react/macro'
import {PinLocation_Stroke2_Corner0_Rounded as Place} from '@/components/icons/PinLocation'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {openInMaps} from '@/lib/places/open-in-maps'
import {nameOrHandle} from '@/lib/strings/display-names'
import {NON_BREAKING_SPACE} from '@/lib/strings/text'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {type Offered, useHouseOf, useWay} from '@/state/shop/house'

/** Where somebody fetches what they buy, and from whom: a row for each shop. */
export const PickupPlaces = ({sellers, title}: {sellers: readonly Offered[]; title?: string}) => (
  <Surface title={title}>
    {sellers.map(seller => (
      <PickupPlace key={`${seller.sellerDid} ${seller.projectId}`} seller={seller} />
    ))}
  </Surface>
)

interface PickupProps {
  seller: Offered
  isMeal?: boolean
}

export function PickupPlace({seller, isMeal = false}: PickupProps) {
  const {t} = useLingui()
  const house = useHouseOf(seller)
  // A shop that nobody has named is known by its owner.
  const {data: owner} = useProfileQuery({
    did: house.shop && !house.name ? seller.sellerDid : undefined,
  })
  const name = house.name ?? nameOrHandle(owner)
  const {words = NON_BREAKING_SPACE, spot} = useWay(seller, isMeal ? undefined : house) ?? {}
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
