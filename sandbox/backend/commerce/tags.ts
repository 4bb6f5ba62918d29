import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import {accountOf, guestsRead, jsonBody, ok, queryOf, type Signed} from '../../http/backend'
import type {World} from '../../world/world'
import {forbidden, missing, refused} from './requests'

/** Things that are marked in a post's pictures. */
export function tags(world: World) {
  const {products, tags: all} = world.market
  const app = new Hono<Signed>()
  app.use(guestsRead(world))

  app.get('/', c => ok(c, all.get(queryOf(c).text('postUri')) ?? []))

  app.post('/', async c => {
    const body = await jsonBody(c)
    const uri = body.text('postUri')
    const productId = body.text('productId')
    if (!uri.startsWith(`at://${accountOf(c)}/`)) throw forbidden('This post is not yours')
    const product = products.get(productId)
    if (!product) throw missing('Product')
    const image = body.number('image')
    const x = body.number('x')
    const y = body.number('y')
    if ([x, y].some(share => share < 0 || share > 1)) throw refused('The mark lies off the picture')
    const {title, price, currency} = product
    const tag = {id: `tag-${randomUUID()}`, productId, title, price, currency, image, x, y}
    all.set(uri, [...(all.get(uri) ?? []), tag])
    return ok(c, tag)
  })

  app.delete('/:id', c => {
    const {id} = c.req.param()
    const [uri, tagged = []] = [...all].find(([, some]) => some.some(tag => tag.id === id)) ?? []
    if (!uri?.startsWith(`at://${accountOf(c)}/`)) throw missing('Tag')
    all.set(
      uri,
      tagged.filter(tag => tag.id !== id),
    )
    return ok(c)
  })

  return app
}
