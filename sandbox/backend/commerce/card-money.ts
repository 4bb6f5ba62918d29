import type {Payout} from '@/lib/money/api/payouts'
import {isByCard} from '@/lib/orders/paid'
import {saleFromOrder} from '@/lib/orders/sale'
import {didOf} from '../../world/identities'
import {toldOf} from '../../world/market/sales'
import {Shelf} from '../../world/market/shelf'
import type {World} from '../../world/world'
import {diaryOf} from '../bookings/diary'
import {takeFrom} from '../studio/prices'
import {leftOf} from './order-steps'
import {cents} from './selling'

const DAY = 24 * 3600_000
/** So long after a visit its money is kept back. */
const KEPT_DAYS = 7
const at = (days: number) => new Date(Date.now() + days * DAY).toISOString()

/** A seller's card money in one currency. */
export type Till = {
  currency: string
  available: number
  /** Kept back for a while, and why. */
  holds: {reason: string; amount: number}[]
  /** Sales that are over, and become the seller's on a day to come. The next one comes first. */
  releases: {releaseAt: string; amount: number}[]
}

/** What sales don't tell: what was paid out of them, money from elsewhere, and what is kept back. */
type Seeded = Pick<Till, 'currency' | 'available'> & Partial<Till>

const SEEDED: Record<string, Seeded[]> = {
  amina: [
    {
      currency: 'MAD',
      available: -1000 - 300 - 210,
      holds: [{reason: 'rolling_reserve', amount: 210}],
    },
    {currency: 'EUR', available: -72.4},
  ],
  lea: [{currency: 'EUR', available: 240, releases: [{releaseAt: at(1), amount: 38}]}],
  fatima: [{currency: 'MAD', available: 3120}],
}

/** The latest first. */
const PAYOUTS: [by: string, days: number, payout: Partial<Payout>][] = [
  ['amina', -1, {amount: 300, currency: 'MAD', status: 'pending'}],
  [
    'amina',
    -5,
    {
      amount: 650,
      currency: 'MAD',
      status: 'failed',
      disbursementMethod: 'bank_transfer',
      failureMessage: 'The bank does not know this account number.',
    },
  ],
  [
    'amina',
    -13,
    {
      amount: 100,
      currency: 'USD',
      status: 'completed',
      disbursementMethod: 'wise',
      amountSellerCurrency: 1000,
      sellerCurrency: 'MAD',
      exchangeRate: 10,
      platformAmount: 100,
      platformCurrency: 'USD',
      reference: 'W-20418',
    },
  ],
  [
    'amina',
    -27,
    {
      amount: 72.4,
      currency: 'EUR',
      status: 'completed',
      disbursementMethod: 'bank_transfer',
      reference: 'MV-1107',
    },
  ],
  [
    'lea',
    -8,
    {
      amount: 180,
      currency: 'EUR',
      status: 'completed',
      source: 'stripe',
      stripePayoutId: 'po_lea_1',
      method: 'instant',
      arrivalDate: at(-7),
    },
  ],
]

/** What buyers paid by card and the platform keeps until it is the seller's. */
export class CardMoney {
  readonly payouts = new Shelf<Payout>()
  private readonly beside = new Map<string, Seeded[]>()

  constructor(private readonly world: World) {
    for (const [name, tills] of Object.entries(SEEDED)) {
      this.beside.set(didOf(name), structuredClone(tills))
    }
    for (let index = world.payoutCount; index > 0; index--) {
      const payout = {amount: 20 + (index % 400), currency: 'MAD', status: 'completed'} as const
      this.add('amina', -30 - index, {...payout, disbursementMethod: 'bank_transfer'})
    }
    for (const [by, days, payout] of PAYOUTS.toReversed()) this.add(by, days, payout)
  }

  private add(by: string, days: number, payout: Partial<Payout>) {
    const id = `payout-${this.payouts.all().length + 1}`
    const day = at(days)
    const isDone = payout.status === 'completed'
    this.payouts.add(didOf(by), {
      id,
      source: 'manual',
      requestedAt: day,
      date: day,
      ...(isDone && {arrivalDate: at(days + 2)}),
      ...payout,
    } as Payout)
  }

  heldIn = ({holds, releases}: Till) =>
    cents([...holds, ...releases].reduce((sum, {amount}) => sum + amount, 0))

  /** As its sales stand now: what went back to a buyer is no longer in it. */
  tillsOf(did: string): Till[] {
    const tills = new Map<string, Till>()
    const tillIn = (currency: string) => {
      const till = tills.get(currency) ?? {currency, available: 0, holds: [], releases: []}
      tills.set(currency, till)
      return till
    }
    for (const {currency, available, holds = [], releases = []} of this.beside.get(did) ?? []) {
      const till = tillIn(currency)
      till.available += available
      till.holds.push(...holds)
      till.releases.push(...releases)
    }
    for (const {currency, amount, releaseAt, isDisputed} of takenOf(this.world, did)) {
      const till = tillIn(currency)
      if (isDisputed) till.holds.push({reason: 'dispute', amount})
      else if (Date.parse(releaseAt) > Date.now()) till.releases.push({releaseAt, amount})
      else till.available += amount
    }
    return [...tills.values()].map(till => ({
      ...till,
      available: cents(till.available),
      releases: till.releases.toSorted((a, b) => (a.releaseAt < b.releaseAt ? -1 : 1)),
    }))
  }

  /** Pays out of it. */
  take(did: string, currency: string, amount: number) {
    const before = this.beside.get(did) ?? []
    this.beside.set(did, [...before, {currency, available: -amount}])
  }

  all() {
    const {orders} = this.world.market
    const sellers = new Set([...this.beside.keys(), ...orders.flatMap(one => one.sellerDid ?? [])])
    return [...sellers].flatMap(did => this.tillsOf(did).map(till => ({did, till})))
  }

  /** Payments are made on Fridays. */
  nextPaymentDay() {
    const days = (5 - new Date().getUTCDay() + 7) % 7
    return at(days).slice(0, 10)
  }
}

type Taken = {currency: string; amount: number; releaseAt: string; isDisputed?: boolean}

/** What a seller gets of card sales that are over: without what went back, and without the platform's fee. */
function takenOf(world: World, did: string): Taken[] {
  const orders = world.market.orders
    .filter(one => one.sellerDid === did && one.fulfillmentType !== 'service' && isByCard(one))
    .flatMap(order => {
      const {currency = 'MAD', status} = order
      const amount = takeFrom(leftOf(order))
      const isDisputed = status === 'disputed'
      // The same day as on the page of the sale.
      const releaseAt = saleFromOrder(toldOf(order)).cardReleaseAt
      return amount && (releaseAt || isDisputed)
        ? {currency, amount, releaseAt: releaseAt ?? '', isDisputed}
        : []
    })
  const bookings = [...diaryOf(world).bookings.values()].flatMap(one => {
    const captured =
      one.deposit_captured_cents + one.balance_captured_cents + one.no_show_charged_cents
    const amount = takeFrom((captured - one.refunded_cents) / 100)
    const isOver = /^(completed|no_show|cancelled)/.test(one.status)
    if (one.seller_did !== did || !amount || !isOver) return []
    const kept = Date.parse(one.ends_at) + KEPT_DAYS * DAY
    const releaseAt = new Date(Math.max(kept, Date.parse(one.completed_at ?? one.ends_at)))
    return {currency: one.currency, amount, releaseAt: releaseAt.toISOString()}
  })
  return [...orders, ...bookings]
}
