import type {Payout} from '@/lib/money/api/payouts'
import {didOf} from '../../world/identities'
import {Shelf} from '../../world/market/shelf'
import type {World} from '../../world/world'
import {cents} from './selling'

const DAY = 24 * 3600_000
const at = (days: number) => new Date(Date.now() + days * DAY).toISOString()

/** A seller's card money in one currency. */
export type Till = {
  currency: string
  available: number
  /** Kept back for a while, and why. */
  holds: {reason: string; amount: number}[]
  release?: {releaseAt: string; amount: number}
}

/** Beside the orders that are completed, which are counted below. */
const SEEDED: Record<string, Till[]> = {
  amina: [
    {
      currency: 'MAD',
      // A dispute that was won and an order that was partly refunded; then payouts, and what is kept back.
      available: 320 + 240 - 1000 - 300 - 210,
      holds: [
        {reason: 'rolling_reserve', amount: 210},
        {reason: 'dispute', amount: 320},
      ],
      release: {releaseAt: at(5.6), amount: 480},
    },
    {currency: 'EUR', available: -72.4, holds: []},
  ],
  lea: [{currency: 'EUR', available: 240, holds: [], release: {releaseAt: at(1), amount: 38}}],
  fatima: [{currency: 'MAD', available: 3120, holds: []}],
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
  private tills = new Map<string, Till[]>()
  /** Orders whose money has come in here. */
  private counted = new Set<string>()

  constructor(private readonly world: World) {
    for (const [name, tills] of Object.entries(SEEDED)) {
      this.tills.set(didOf(name), structuredClone(tills))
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

  heldIn = ({holds, release}: Till) =>
    cents(holds.reduce((sum, {amount}) => sum + amount, release?.amount ?? 0))

  /** With the money of card orders that were finished meanwhile. */
  tillsOf(did: string): Till[] {
    const tills = this.tills.get(did) ?? []
    this.tills.set(did, tills)
    for (const order of this.world.market.orders) {
      const {id, sellerDid, status, paymentMethod, currency = 'MAD', total} = order
      const isTheirs = sellerDid === did && paymentMethod === 'stripe' && status === 'completed'
      if (!isTheirs || this.counted.has(id)) continue
      this.counted.add(id)
      const known = tills.find(till => till.currency === currency)
      if (known) known.available = cents(known.available + total)
      else tills.push({currency, available: total, holds: []})
    }
    return tills
  }

  all = () => [...this.tills.keys()].flatMap(did => this.tillsOf(did).map(till => ({did, till})))

  /** Payments are made on Fridays. */
  nextPaymentDay() {
    const days = (5 - new Date().getUTCDay() + 7) % 7 || 7
    return at(days).slice(0, 10)
  }
}
