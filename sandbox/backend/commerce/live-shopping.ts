import {randomUUID} from 'node:crypto'
import {type Context, Hono} from 'hono'
import type {LivePin, LivePurchase} from '@/lib/live/api/live-shopping'
import {accountOf, guestsRead, jsonBody, ok, type Signed} from '../../http/backend'
import {showsOf} from '../../live/shows'
import type {Product} from '../../world/market/market'
import type {World} from '../../world/world'
import {forbidden, missing, refused} from './requests'
import {personOf, productView} from './views'

const MINUTE = 60_000

type Pin = {id: string; product: Product; sale?: {endsAt: string; end: () => void}}

/** What is sold in one live. */
class Stand {
  /** The newest comes last. */
  pins: Pin[] = []
  queue: string[] = []
  /** Told by a phone. */
  told: LivePurchase[] = []
  /** Since when each thing has been shown. */
  readonly shownAt = new Map<string, string>()

  pin(product: Product) {
    const before = this.pins.find(one => one.product === product)
    if (before) return before
    const pin: Pin = {id: `pin-${randomUUID()}`, product}
    this.pins.push(pin)
    if (!this.shownAt.has(product.id)) this.shownAt.set(product.id, new Date().toISOString())
    return pin
  }

  unpin(pin: Pin) {
    pin.sale?.end()
    this.pins = this.pins.filter(one => one !== pin)
  }

  /** For so long the thing costs less, wherever it is bought. */
  putOnSale(pin: Pin, price: number, minutes: number, onEnd = () => {}) {
    pin.sale?.end()
    const {product} = pin
    const usual = {price: product.price, compareAtPrice: product.compareAtPrice}
    Object.assign(product, {price, compareAtPrice: usual.price})
    // Each size has its own price, which would hide the sale's.
    const dearer = product.variants.filter(one => (one.price ?? 0) > price)
    const lowered = new Map(dearer.map(one => [one.id, one.price]))
    for (const variant of dearer) variant.price = price
    // Its seller can save it meanwhile: what they changed stays, and what they left as it was is the usual one again.
    const end = () => {
      clearTimeout(timer)
      if (product.price === price) product.price = usual.price
      if (product.compareAtPrice === usual.price) product.compareAtPrice = usual.compareAtPrice
      for (const variant of product.variants) {
        if (variant.price === price) variant.price = lowered.get(variant.id) ?? price
      }
      pin.sale = undefined
    }
    const timer = setTimeout(() => {
      end()
      onEnd()
    }, minutes * MINUTE)
    timer.unref()
    pin.sale = {endsAt: new Date(Date.now() + minutes * MINUTE).toISOString(), end}
  }
}

const viewOf = ({id, product, sale}: Pin): LivePin => ({
  pinId: id,
  productId: product.id,
  price: product.price,
  ...(sale && {flashEndsAt: sale.endsAt}),
})

/** What is sold while somebody is on the air. */
export function liveShopping(world: World) {
  const {products} = world.market
  const stands = new Map<string, Stand>()
  const app = new Hono<Signed>()
  app.use(guestsRead(world))

  const standOf = (c: Context<Signed>) => {
    const id = c.req.param('stream') ?? ''
    const before = stands.get(id)
    if (before) return before
    const stand = new Stand()
    stands.set(id, stand)
    if (id === 'stream-khadija') layOut(world, stand)
    return stand
  }
  /** Only its host sells in a live. */
  const ownStand = (c: Context<Signed>) => {
    const host = showsOf(world).all.get(c.req.param('stream') ?? '')?.broadcasterDid
    if (host && host !== accountOf(c)) throw forbidden('Only the host sells here')
    return standOf(c)
  }
  const changed = (c: Context<Signed>) => {
    const shows = showsOf(world)
    const show = shows.all.get(c.req.param('stream') ?? '')
    if (show) shows.changed(show, 'pins')
  }
  const mine = (c: Context<Signed>, productId: string) => {
    const product = products.get(productId)
    if (product?.sellerDid !== accountOf(c)) throw missing('Product')
    return product
  }
  const ownPin = (c: Context<Signed>, stand: Stand, pinId: string) => {
    const found = stand.pins.find(({id}) => id === pinId)
    mine(c, found?.product.id ?? '')
    return found!
  }

  const PATH = '/streams/:stream'
  app.get(`${PATH}/pins`, c => ok(c, standOf(c).pins.map(viewOf)))
  app.post(`${PATH}/pins`, async c => {
    const pin = ownStand(c).pin(mine(c, (await jsonBody(c)).text('productId')))
    changed(c)
    return ok(c, viewOf(pin))
  })
  app.delete(`${PATH}/pins`, async c => {
    const stand = ownStand(c)
    stand.unpin(ownPin(c, stand, (await jsonBody(c)).text('pinId')))
    changed(c)
    return ok(c)
  })
  app.post(`${PATH}/flash-sale`, async c => {
    const stand = ownStand(c)
    const body = await jsonBody(c)
    const pin = ownPin(c, stand, body.text('pinId'))
    const flashPrice = body.number('flashPrice')
    const minutes = body.number('durationMinutes')
    if (!(flashPrice > 0 && flashPrice < pin.product.price)) throw refused('This is no reduction')
    if (!(minutes >= 1 && minutes <= 60)) throw refused('A flash sale takes 1 to 60 minutes')
    stand.putOnSale(pin, flashPrice, minutes, () => changed(c))
    changed(c)
    return ok(c, viewOf(pin))
  })

  app.get(`${PATH}/purchases`, c => {
    const {shownAt, told} = standOf(c)
    const bought = world.market.orders.filter(
      ({productId = '', createdAt}) => createdAt >= (shownAt.get(productId) ?? '~'),
    )
    const events = bought.map(({id, buyerDid, productId}) => ({id, buyerDid, productId}))
    const named = events.map(one => ({...one, buyerHandle: personOf(world, one.buyerDid).handle}))
    return ok(c, [...named, ...told])
  })
  app.post(`${PATH}/purchases`, async c => {
    const buyerDid = accountOf(c)
    const productId = (await jsonBody(c)).text('productId')
    const buyerHandle = personOf(world, buyerDid).handle
    standOf(c).told.unshift({id: randomUUID(), buyerDid, buyerHandle, productId})
    return ok(c)
  })

  app.get(`${PATH}/queue`, c => {
    const found = standOf(c).queue.map(id => products.get(id))
    return ok(
      c,
      found.filter(one => one !== undefined).map(product => productView(world, product)),
    )
  })
  app.post(`${PATH}/queue`, async c => {
    const {queue} = ownStand(c)
    const {id} = mine(c, (await jsonBody(c)).text('productId'))
    if (!queue.includes(id)) queue.push(id)
    return ok(c)
  })
  app.post(`${PATH}/queue/reveal`, async c => {
    const productId = (await jsonBody(c)).text('productId')
    const stand = ownStand(c)
    if (!stand.queue.includes(productId)) throw missing('Product')
    const made = stand.pin(mine(c, productId))
    stand.queue = stand.queue.filter(id => id !== productId)
    changed(c)
    return ok(c, viewOf(made))
  })

  return app
}

const SALE_MINUTES = 10

/** Two pots, and one of them is always on a flash sale. */
function layOut({market}: World, stand: Stand) {
  const pots = ['soup-pot', 'tajine-pot'].map(id => market.products.get(id))
  const [soup, tajine] = pots.map(product => product && stand.pin(product))
  if (!soup || !tajine) return
  const begin = () => stand.putOnSale(soup, 119, SALE_MINUTES, begin)
  begin()
}
