import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import type {PaymentLink, SavedPaymentMethod} from '@/lib/money/api/payments'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import {type Card, processorOf} from '../../outside/card-processor'
import {Shelf} from '../../world/market/shelf'
import type {World} from '../../world/world'
import {purseOf} from '../wallet/purse'
import {keepRows, ownRow, refused} from './requests'

/** The cards that a buyer keeps. Their processor knows them, and the backend their last digits. */
export function paymentMethods(world: World) {
  const processor = processorOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  const view = ({brand, last4, expMonth, expYear, id, isDefault}: Card): SavedPaymentMethod => ({
    id,
    cardBrand: brand,
    cardLast4: last4,
    cardExpMonth: expMonth,
    cardExpYear: expYear,
    isDefault,
  })

  app.get('/', c => ok(c, processor.cardsOf(c.get('did')).map(view)))
  app.post('/setup-intent', c => {
    const intent = processor.open({
      customer: c.get('did'),
      kind: 'setup',
      onSucceeded: () => {},
    })
    const told = purseOf(world).givesPaymentMethodId && {paymentMethodId: intent.methodId}
    return ok(c, {...processor.secretsOf(intent), ...told})
  })
  app.post('/', async c => {
    const body = await jsonBody(c)
    if (body.text('type') !== 'card') throw refused('Only cards can be kept')
    const card = ownRow(c, processor.cards, 'Card', body.text('stripePaymentMethodId'))
    card.knownAt = Date.now()
    return ok(c, view(card))
  })
  const makeDefault = (did: string, card?: Card) => {
    for (const one of processor.cards.of(did)) one.isDefault = one === card
  }
  app.put('/:id/default', c => {
    makeDefault(c.get('did'), ownRow(c, processor.cards, 'Card'))
    return ok(c)
  })
  app.delete('/:id', c => {
    const {id, isDefault} = ownRow(c, processor.cards, 'Card')
    processor.cards.remove(id)
    if (isDefault) makeDefault(c.get('did'), processor.cards.of(c.get('did'))[0])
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
