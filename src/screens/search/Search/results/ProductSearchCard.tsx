import {useLingui} from '@lingui/react/macro'
import {ShopTileCard} from '@/components/shop/shop-marketplace/ShopTileCard'
import {productEntry, shopTile} from '@/components/shop/shop-marketplace/tiles'
import type {CommerceProduct} from '@/lib/trade/api/types'

interface Props {
  product: CommerceProduct
  onPress: (productId: string) => void
}

/** Half the page wide. */
export function ProductSearchCard({product, onPress}: Props) {
  const {t} = useLingui()
  const tile = shopTile(productEntry(product), {
    translate: message => t(message),
    openProduct: onPress,
    openService() {},
  })
  return <ShopTileCard tile={tile} aspectRatio={1} />
}
