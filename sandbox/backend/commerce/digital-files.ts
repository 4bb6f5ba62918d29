import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import {isDigital} from '@/lib/orders/goods'
import {ok, queryOf, type Signed} from '../../http/backend'
import {BackendError} from '../../http/errors'
import {uploadsOf} from '../../library/shelf'
import type {World} from '../../world/world'
import {ownProduct} from './product-of'
import {missing, refused} from './requests'

const MOST_BYTES = 25 * 1_048_576

/** What buyers of a digital product download. */
export function digitalFiles(world: World) {
  const app = new Hono<Signed>()

  app.get('/:id/digital-assets', c => ok(c, ownProduct(world, c).files))

  app.post('/:id/digital-assets', async c => {
    const product = ownProduct(world, c)
    if (!isDigital(product)) throw refused('Only digital products have files')
    const file = (await c.req.formData().catch(() => undefined))?.get('file')
    if (!(file instanceof File)) throw refused('"file" must be a file')
    if (file.size > MOST_BYTES) throw new BackendError(413, 'This file is too large', 'TOO_LARGE')
    // Whoever bought it before gets it, too.
    const buyers = new Set(
      world.market.orders
        .filter(({productId, status}) => productId === product.id && status === 'completed')
        .map(({buyerDid}) => buyerDid),
    )
    const {name: fileName, size} = file
    const kept = {id: `file-${randomUUID()}`, fileName, size, grantCount: buyers.size}
    product.files.push(kept)
    uploadsOf(world).set(kept.id, new Uint8Array(await file.arrayBuffer()))
    return ok(c, {...kept, grantsBackfilled: buyers.size})
  })

  app.delete('/:id/digital-assets/:asset', c => {
    const product = ownProduct(world, c)
    const file = product.files.find(({id}) => id === c.req.param('asset'))
    if (!file) throw missing('File')
    if (file.grantCount && !queryOf(c).flag('force')) {
      throw new BackendError(409, 'Buyers hold this file', 'FILE_IN_USE')
    }
    product.files = product.files.filter(one => one !== file)
    return ok(c)
  })

  return app
}
