import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import type {PaymentLink, SavedPaymentMethod} from '@/lib/api/mirvak/commerce/payments'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import {Shelf} from '../../world/market/shelf'
import type {World} from '../../world/world'
import {keepRows, ownRow, refused} from './requests'

/** The cards that a buyer keeps. */
export function paymentMethods(world: World) {
  const shelf = new Shelf<SavedPaymentMethod & {isDefault?: boolean}>()
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.get('/', c => ok(c, shelf.of(c.get('did'))))
  app.post('/setup-intent', c => ok(c, {clientSecret: `seti_${randomUUID()}_secret_sandbox`}))
  app.post('/', async c => {
    const body = await jsonBody(c)
    if (body.text('type') !== 'card') throw refused('Only cards can be kept')
    const card = {cardBrand: 'visa', cardLast4: '4242', cardExpMonth: 4, cardExpYear: 2031}
    const id = body.text('stripePaymentMethodId')
    return ok(c, shelf.add(c.get('did'), {id, ...card, isDefault: !shelf.of(c.get('did')).length}))
  })
  app.put('/:id/default', c => {
    const card = ownRow(c, shelf, 'Card')
    for (const one of shelf.of(c.get('did'))) one.isDefault = one === card
    return ok(c)
  })
  app.delete('/:id', c => {
    shelf.remove(ownRow(c, shelf, 'Card').id)
    return ok(c)
  })

  return app
}

/** Addresses that ask whoever opens them for an amount. */
export function paymentLinks(world: World) {
  const shelf = new Shelf<PaymentLink>()
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.get('/:id', c => ok(c, ownRow(c, shelf, 'Link')))
  keepRows(app, '/', {
    shelf,
    what: 'Link',
    fields: {productId: 'text', amount: 'number', currency: 'text'},
    fresh: () => ({url: `${world.addresses.backend}/pay/${randomUUID()}`}),
  })
  return app
}
