import type {Context} from 'hono'
import {accountOf, type Signed} from '../../http/backend'
import type {Product} from '../../world/market/market'
import type {World} from '../../world/world'
import {forbidden, missing} from './requests'

/** The product that the path names, when its reader may see it: whom its seller blocks finds nothing. */
export function readable({market, network}: World, c: Context<Signed>): Product {
  const product = market.products.get(c.req.param('id') ?? '')
  const did = c.get('did')
  const isPublic = product?.status === 'active' || product?.status === 'sold_out'
  if (!product || (!isPublic && product.sellerDid !== did)) throw missing('Product')
  if (did && network.blocks.get(product.sellerDid, did)) throw missing('Product')
  return product
}

export function ownProduct(world: World, c: Context<Signed>): Product {
  const did = accountOf(c)
  const product = readable(world, c)
  if (product.sellerDid !== did) throw forbidden('This is not yours to change')
  return product
}
