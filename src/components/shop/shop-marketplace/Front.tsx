import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {AsymmetricEditorialGrid} from '@/components/shop/commerce-tiles/AsymmetricEditorialGrid'
import {BookablesRow} from '@/components/shop/commerce-tiles/BookablesRow'
import {StallsRow} from '@/components/shop/commerce-tiles/StallsRow'
import {useOpenProduct} from '@/components/shop/commerce-tiles/useOpenProduct'
import {atoms as a} from '@/components/theme'
import {useWelcome} from '@/state/people/queries/my-accounts/avoided'
import {useFeaturedProductsQuery} from '@/state/shop/queries/products'
import {useStallsQuery} from '@/state/shop/queries/stalls'
import {SectionHeader} from './SectionHeader'
import type {BookableService} from './tiles'
import {SHOP, useOpenService} from './useOpenService'

interface Props {
  city: string | null
  services: readonly BookableService[]
  /** They are still on their way. */
  isLoading: boolean
}

/** Whether some of what stands before the grid is still on its way. */
export const useIsFrontPending = (city: string | null) =>
  [useFeaturedProductsQuery(), useStallsQuery(city)].some(({isPending}) => isPending)

/** What stands before the grid as long as nobody looks for anything. */
export function Front({city, services, isLoading}: Props) {
  const {t} = useLingui()
  const openProduct = useOpenProduct(SHOP)
  const openService = useOpenService()
  const {data = []} = useFeaturedProductsQuery()
  // Those that come later than the page would push it down.
  const [ids] = useState(() => data.map(({id}) => id))
  const featured = ids.flatMap(id => data.find(product => product.id === id) ?? [])
  const [isLate] = useState(isLoading)
  const products = useWelcome()(featured.filter(product => !city || product.city === city))
  return (
    <>
      {products.length > 0 && (
        <View>
          <SectionHeader small label={t`Worth a look`} />
          <AsymmetricEditorialGrid
            products={products}
            onPress={product => openProduct(product.id, product)}
          />
        </View>
      )}
      <StallsRow city={city} />
      {!isLate && <BookablesRow services={services} onPressService={({id}) => openService(id)} />}
      <View style={{marginBottom: -a.pb_md.paddingBottom}}>
        <SectionHeader small label={t`Everything on sale`} />
      </View>
    </>
  )
}
