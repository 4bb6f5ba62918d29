import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import {didOf} from '../world/identities'
import {Shelf} from '../world/market/shelf'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'

export type Card = {
  id: string
  brand: string
  last4: string
  expMonth: number
  expYear: number
  isDefault: boolean
  /** From when on the backend knows it. */
  knownAt: number
}

type Wanted = {
  customer: string
  kind: 'payment' | 'setup'
  amount?: number
  currency?: string
  /** The backend hears of it by itself. */
  onSucceeded: () => void
}

export type Intent = Wanted & {
  secret: string
  /** "asking": the buyer's bank may still say yes. */
  status: 'open' | 'asking' | 'succeeded' | 'cancelled'
  /** What a new card will be called. */
  methodId: string
}

/** Public numbers for trying a processor: they pay, are refused, or ask the buyer's bank. */
const NUMBERS: Record<string, 'pays' | 'refused' | 'asks'> = {
  '4242424242424242': 'pays',
  '4000000000000002': 'refused',
  '4000002500003155': 'asks',
}

/** So long after its sheet has closed the backend hears of a card or a payment, one after the other. */
const NEWS_MS = [2500, 4000, 0, 1000]

/** Keeps people's cards and takes their money. The backend opens payments, and never sees a card. */
class CardProcessor {
  readonly intents = new Map<string, Intent>()
  /** By customer. */
  readonly cards = new Shelf<Card>()
  /** Where a test wants its news at one time. */
  newsMs?: number
  private told = 0
  private readonly untold = new Set<() => void>()

  /** The backend hears of it by a message of its own. */
  succeed(intent: Intent, number: string) {
    const ms = this.newsMs ?? NEWS_MS[this.told++ % NEWS_MS.length]
    intent.status = 'succeeded'
    if (intent.kind === 'setup') this.keep(intent, number, Date.now() + ms)
    const tell = () => {
      if (this.untold.delete(tell)) intent.onSucceeded()
    }
    this.untold.add(tell)
    setTimeout(tell, ms).unref()
  }

  /** All its news come now. */
  tellNow() {
    for (const tell of this.untold) tell()
  }

  open(wanted: Wanted): Intent {
    const prefix = wanted.kind === 'payment' ? 'pi' : 'seti'
    const secret = `${prefix}_${randomUUID()}_secret_sandbox`
    const intent: Intent = {...wanted, secret, status: 'open', methodId: `pm_${randomUUID()}`}
    this.intents.set(secret, intent)
    return intent
  }

  /** What the phone's card sheet asks for. */
  secretsOf = ({secret, customer}: Intent) => ({
    clientSecret: secret,
    ephemeralKey: `ek_${randomUUID()}`,
    customerId: `cus_${customer.slice(-8)}`,
  })

  cardsOf = (customer: string) =>
    this.cards.of(customer).filter(({knownAt}) => knownAt <= Date.now())

  private keep({customer, methodId}: Intent, number: string, knownAt: number) {
    const isFirst = !this.cards.of(customer).length
    this.cards.add(customer, {
      id: methodId,
      brand: 'Visa',
      last4: number.slice(-4),
      expMonth: 4,
      expYear: 2031,
      isDefault: isFirst,
      knownAt,
    })
  }
}

export const processorOf = perWorld(() => {
  const processor = new CardProcessor()
  const lastYear = new Date().getFullYear() - 1
  const card = {brand: 'Visa', last4: '4242', expMonth: 4, expYear: 2031, knownAt: 0}
  const old = {...card, brand: 'Mastercard', last4: '4444', expYear: lastYear}
  processor.cards.add(didOf('amina'), {...old, id: 'pm_amina_2', isDefault: false})
  processor.cards.add(didOf('amina'), {...card, id: 'pm_amina_1', isDefault: true})
  return processor
})

const hasExpired = ({expMonth, expYear}: Card) => new Date(expYear, expMonth) < new Date()

/** What the processor's own sheet asks it. */
export function cardProcessor(world: World) {
  const processor = processorOf(world)
  const app = new Hono()

  app.get('/intents/:secret', c => {
    const intent = processor.intents.get(c.req.param('secret'))
    if (!intent) return c.json({message: 'No such intent'}, 404)
    const {kind, amount = 0, currency = 'USD', status, customer} = intent
    const cards = processor.cards
      .of(customer)
      .filter(card => !hasExpired(card))
      .toSorted((a, b) => Number(b.isDefault) - Number(a.isDefault))
      .map(({id, brand, last4}) => ({id, brand, last4}))
    return c.json({kind, amount, currency, status, cards})
  })

  app.post('/intents/:secret/confirm', async c => {
    const intent = processor.intents.get(c.req.param('secret'))
    if (!intent) return c.json({message: 'No such intent'}, 404)
    // A second confirmation charges nothing.
    if (intent.status === 'succeeded') return c.json({status: 'succeeded'})
    const refuse = (message: string) => c.json({status: 'refused', message})
    if (intent.status === 'cancelled') return refuse('This payment is no longer open.')
    const {card = '', approved} = await c.req.json()
    const saved = processor.cards.of(intent.customer).find(({id}) => id === card)
    const number = String(card).replace(/\D/g, '')
    const answer = saved ? 'pays' : NUMBERS[number]
    if (!answer) return refuse('Your card number is invalid.')
    if (answer === 'refused') return refuse('Your card was declined.')
    intent.status = answer === 'asks' && approved === undefined ? 'asking' : 'open'
    if (intent.status === 'asking') return c.json({status: 'needs_step'})
    if (answer === 'asks' && !approved) return refuse('Your bank did not approve the payment.')
    processor.succeed(intent, number)
    return c.json({status: 'succeeded'})
  })

  return app
}
