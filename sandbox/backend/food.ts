import {Hono} from 'hono'
import type {OrderStatus} from '@/lib/api/mirvak/commerce/types'
import {jsonBody, ok, type Signed, signedIn} from '../http/backend'
import type {World} from '../world/world'
import {orderOf} from './commerce/order-rights'
import {moveOn} from './commerce/order-steps'
import {orderView} from './commerce/views'

/** What a kitchen does with its orders. */
export function food(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.patch('/orders/:id/status', async c => {
    const order = orderOf(world, c, 'sellerDid')
    moveOn(world, order, (await jsonBody(c)).text('status') as OrderStatus, true)
    return ok(c, orderView(world, order))
  })
  return app
}
