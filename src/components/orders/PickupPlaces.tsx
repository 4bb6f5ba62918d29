import {useLingui} from '@lingui/react/macro'
import {PinLocation_Stroke2_Corner0_Rounded as Place} from '@/components/icons/PinLocation'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {wayToShop} from '@/lib/shop/shop-profile/place'
import {nameOrHandle} from '@/lib/strings/display-names'
import {NON_BREAKING_SPACE} from '@/lib/strings/text'
import {givenName} from '@/lib/trade/shop-name'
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

export function PickupPlace({sellerDid}: {sellerDid: string}) {
  const {t} = useLingui()
  const {data: store, isLoading} = useStoreProfileQuery(sellerDid)
  const shop = givenName(store?.storeName)
  // A shop that nobody has named is known by its owner.
  const {data: owner} = useProfileQuery({did: isLoading || shop ? undefined : sellerDid})
  const name = shop ?? nameOrHandle(owner)
  const known = (store && wayToShop(store)) || t`The shop tells you where`
  return (
    <Row
      testID="pickupPlace"
      icon={Place}
      title={isLoading ? NON_BREAKING_SPACE : known}
      titleLines={4}
      subtitle={name && t`You pick it up from ${name}.`}
      subtitleLines="all"
    />
  )
}
