import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import type {LivePin} from '@/lib/api/mirvak/commerce/live-shopping'
import {accountOf, guestsRead, jsonBody, ok, type Signed} from '../../http/backend'
import type {World} from '../../world/world'
import {missing, refused} from './requests'
import {personOf, productView} from './views'

type Stream = {
  pins: LivePin[]
  purchases: {buyerDid: string; buyerHandle: string; productId: string}[]
  queue: string[]
}

/** What is sold while somebody is on the air. */
export function liveShopping(world: World) {
  const {products} = world.market
  const streams = new Map<string, Stream>()
  const app = new Hono<Signed>()
  app.use(guestsRead(world))

  const streamOf = (id: string) => {
    const found = streams.get(id) ?? {pins: [], purchases: [], queue: []}
    streams.set(id, found)
    return found
  }
  const mine = (did: string, productId: string) => {
    const product = products.get(productId)
    if (product?.sellerDid !== did) throw missing('Product')
    return product
  }
  const pin = (stream: Stream, did: string, productId: string) => {
    const {price} = mine(did, productId)
    const made = {pinId: `pin-${randomUUID()}`, productId, price}
    stream.pins.push(made)
    return made
  }

  const PATH = '/streams/:stream'
  app.get(`${PATH}/pins`, c => ok(c, streamOf(c.req.param('stream')).pins))
  app.post(`${PATH}/pins`, async c => {
    const productId = (await jsonBody(c)).text('productId')
    return ok(c, pin(streamOf(c.req.param('stream')), accountOf(c), productId))
  })
  app.delete(`${PATH}/pins`, async c => {
    const stream = streamOf(c.req.param('stream'))
    const pinId = (await jsonBody(c)).text('pinId')
    const found = stream.pins.find(one => one.pinId === pinId)
    mine(accountOf(c), found?.productId ?? '')
    stream.pins = stream.pins.filter(one => one !== found)
    return ok(c)
  })
  app.post(`${PATH}/flash-sale`, async c => {
    const body = await jsonBody(c)
    const found = streamOf(c.req.param('stream')).pins.find(
      ({pinId}) => pinId === body.text('pinId'),
    )
    const {price} = mine(accountOf(c), found?.productId ?? '')
    const [flashPrice, minutes] = [body.number('flashPrice'), body.number('durationMinutes')]
    if (!(flashPrice > 0 && flashPrice < price)) throw refused('This is no reduction')
    if (!(minutes >= 1 && minutes <= 60)) throw refused('A flash sale takes 1 to 60 minutes')
    const flashEndsAt = new Date(Date.now() + minutes * 60_000).toISOString()
    return ok(c, Object.assign(found!, {price: flashPrice, flashEndsAt}))
  })

  app.get(`${PATH}/purchases`, c => ok(c, streamOf(c.req.param('stream')).purchases))
  app.post(`${PATH}/purchases`, async c => {
    const [buyerDid, productId] = [accountOf(c), (await jsonBody(c)).text('productId')]
    const buyerHandle = personOf(world, buyerDid).handle
    streamOf(c.req.param('stream')).purchases.unshift({buyerDid, buyerHandle, productId})
    return ok(c)
  })

  app.get(`${PATH}/queue`, c => {
    const found = streamOf(c.req.param('stream')).queue.map(id => products.get(id))
    return ok(
      c,
      found.filter(one => one !== undefined).map(product => productView(world, product)),
    )
  })
  app.post(`${PATH}/queue`, async c => {
    const {id} = mine(accountOf(c), (await jsonBody(c)).text('productId'))
    streamOf(c.req.param('stream')).queue.push(id)
    return ok(c)
  })
  app.post(`${PATH}/queue/reveal`, async c => {
    const productId = (await jsonBody(c)).text('productId')
    const stream = streamOf(c.req.param('stream'))
    if (!stream.queue.includes(productId)) throw missing('Product')
    const made = pin(stream, accountOf(c), productId)
    stream.queue = stream.queue.filter(id => id !== productId)
    return ok(c, made)
  })

  return app
}
