/*
 * Turns a grid entry into a tile with shopTile, hands it the ways to open things, and draws it in
 * proportions computed from its id.
 */
import {useLingui} from '@lingui/react/macro'
import {deterministicCommerceAspectRatio} from '@/components/shop/commerce-tiles/measures'
import {useOpenProduct} from '@/components/shop/commerce-tiles/useOpenProduct'
import {ShopTileCard} from './ShopTileCard'
import {type ShopEntry, shopTile} from './tiles'
import {SHOP, useOpenService} from './useOpenService'

/** An entry of the grid, which opens what it shows. */
export function Tile({entry}: {entry: ShopEntry}) {
  const {t} = useLingui()
  const openProduct = useOpenProduct(SHOP)
  const openService = useOpenService()
  const tile = shopTile(entry, {
    translate: message => t(message),
    // The product goes along with its id, since it is at hand here; a service entry has none to
    // give.
    openProduct: id => openProduct(id, entry.kind === 'product' ? entry.product : undefined),
    openService,
  })
  return <ShopTileCard tile={tile} aspectRatio={deterministicCommerceAspectRatio(tile.id)} />
}
