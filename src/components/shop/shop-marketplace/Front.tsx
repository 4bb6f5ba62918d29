import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {AsymmetricEditorialGrid} from '@/components/shop/commerce-tiles/AsymmetricEditorialGrid'
import {BookablesRow} from '@/components/shop/commerce-tiles/BookablesRow'
import {StallsRow} from '@/components/shop/commerce-tiles/StallsRow'
import {useOpenProduct} from '@/components/shop/commerce-tiles/useOpenProduct'
import {atoms as a} from '@/components/theme'
import {useFeaturedProductsQuery} from '@/state/shop/queries/products'
import {SectionHeader} from './SectionHeader'
import type {BookableService} from './tiles'
import {SHOP, useOpenService} from './useOpenService'

interface Props {
  city: string | null
  services: readonly BookableService[]
}

/** What stands before the grid as long as nobody looks for anything. */
export function Front({city, services}: Props) {
  const {t} = useLingui()
  const openProduct = useOpenProduct(SHOP)
  const openService = useOpenService()
  const {data: featured = []} = useFeaturedProductsQuery()
  const products = city ? featured.filter(product => product.city === city) : featured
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
      <BookablesRow services={services} onPressService={({id}) => openService(id)} />
      <View style={{marginBottom: -a.pb_md.paddingBottom}}>
        <SectionHeader label={t`Everything on sale`} />
      </View>
    </>
  )
}
