import {useState} from 'react'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {atoms as a} from '@/components/theme'
import {useSession} from '@/state/session'
import {useShopsOfQuery} from '@/state/shop/queries/shops/shops'
import {NewShopChip} from './NewShopChip'
import {ShopChip} from './ShopChip'

/** The shops that an account owns, under the head of its profile. */
export function ShopsRow({did}: {did: string}) {
  const mine = useSession().currentAccount?.did === did
  const {data: shops = [], isLoading} = useShopsOfQuery(did)
  // Later it would push the tabs and posts down. The shop's own tab leads there, too.
  const [isLate] = useState(isLoading)
  if (isLate || !shops.length) return null
  return (
    <DraggableScrollView
      testID="profileShops"
      style={a.w_full}
      contentContainerStyle={[a.px_lg, a.gap_sm]}
    >
      {shops.map(shop => (
        <ShopChip key={shop.id} shop={shop} mine={mine} ownerDid={did} />
      ))}
      {mine && <NewShopChip />}
    </DraggableScrollView>
  )
}
