import {randomUUID} from 'node:crypto'
import {type Context, Hono} from 'hono'
import type {Payout, PayoutBalance, PayoutMethod} from '@/lib/money/api/payouts'
import {isPlatformManualProfile} from '@/lib/money/card-settlement'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import type {Fields} from '../../http/fields'
import {didOf} from '../../world/identities'
import {perWorld} from '../../world/per-world'
import type {World} from '../../world/world'
import {purseOf} from '../wallet/purse'
import {CardMoney, type Till} from './card-money'
import {forbidden, given, refused} from './requests'
import {cents} from './selling'
import {personOf} from './views'

const METHODS = [
  'bank_transfer',
  'wise',
  'western_union',
  'moneygram',
  'cash',
  'other',
  'mobile_money',
  'hawala',
]

/** Runs the platform. */
export const ADMINISTRATOR = didOf('omar')

const cardMoneyOf = perWorld(world => new CardMoney(world))

/** What a seller's payout in one currency looks like beside its balance. */
const inCurrency = ({amountSellerCurrency, sellerCurrency, ...payout}: Payout): Payout => ({
  ...payout,
  amount: amountSellerCurrency ?? payout.amount,
  currency: sellerCurrency ?? payout.currency,
})

/** What the platform owes a seller of the money that buyers paid by card. */
export function payouts(world: World) {
  const money = cardMoneyOf(world)
  const methods = new Map<string, PayoutMethod>()
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  const balanceOf = (did: string, till: Till): PayoutBalance => {
    const its = money.payouts.of(did).map(inCurrency)
    const mine = its.filter(({currency}) => currency === till.currency)
    const sum = (...states: string[]) =>
      cents(
        mine
          .filter(({status}) => states.includes(status))
          .reduce((all, {amount}) => all + amount, 0),
      )
    return {
      currency: till.currency,
      owed: cents(till.available + money.heldIn(till)),
      available: till.available,
      inFlight: sum('pending', 'processing'),
      paid: sum('completed'),
      nextPaymentOn: till.available ? money.nextPaymentDay() : null,
      payouts: mine,
    }
  }

  const ask = async (c: Context<Signed>, method?: string) => {
    const did = c.get('did')
    const body = await jsonBody(c)
    const tills = money.tillsOf(did)
    const currency = body.textOr('currency', tills[0]?.currency)
    const till = tills.find(one => one.currency === currency)
    const amount = body.number('amount')
    if (!till || !(amount > 0) || amount > till.available) {
      throw refused('There is not so much to pay out')
    }
    const fails = purseOf(world).failsPayouts
    if (!fails) money.take(did, till.currency, amount)
    const requestedAt = new Date().toISOString()
    const isByHand = isPlatformManualProfile(world.market.storeOf(did))
    return ok(
      c,
      money.payouts.add(did, {
        id: `payout-${randomUUID()}`,
        amount,
        currency: till.currency,
        method,
        requestedAt,
        status: fails ? 'failed' : 'pending',
        date: requestedAt,
        failureMessage: fails ? 'The bank sent the money back.' : undefined,
        source: isByHand ? 'manual' : 'stripe',
      }),
    )
  }

  app.get('/', c => {
    const did = c.get('did')
    const query = queryOf(c)
    const start = query.number('offset', 0)
    const byCurrency: Partial<PayoutBalance>[] = money
      .tillsOf(did)
      .map(till => balanceOf(did, till))
    if (purseOf(world).isCardMoneyMalformed) delete byCurrency[0]?.nextPaymentOn
    const isByHand = isPlatformManualProfile(world.market.storeOf(did))
    return ok(c, {
      payouts: money.payouts.of(did).slice(start, start + query.limit(20)),
      byCurrency,
      settlementMode: isByHand ? 'platform_manual' : 'stripe_connect',
    })
  })
  app.post('/request', c => ask(c))
  app.post('/instant', c => ask(c, 'instant'))

  app.get('/method', c => ok(c, methods.get(c.get('did')) ?? {}))
  app.put('/method', async c => {
    const body = await jsonBody(c)
    if (!METHODS.includes(body.text('methodPreference'))) throw refused('Unknown payout method')
    methods.set(c.get('did'), body.all)
    return ok(c, body.all)
  })

  app.get('/recovery', c => {
    const did = c.get('did')
    const failed = money.payouts.of(did).filter(({status}) => status === 'failed')
    const isByHand = isPlatformManualProfile(world.market.storeOf(did))
    const tills = money.tillsOf(did)
    return ok(c, {
      failureCount: failed.length,
      dashboardUrl: isByHand ? undefined : 'https://cards.example/dashboard',
      holds: tills.flatMap(({currency, holds}) => holds.map(hold => ({...hold, currency}))),
      nextRelease: tills.flatMap(({currency, releases: [next]}) =>
        next ? {...next, currency} : [],
      )[0],
    })
  })

  const admin = new Hono<Signed>()
  admin.use(async (c, next) => {
    if (c.get('did') !== ADMINISTRATOR) throw forbidden('Only for administrators')
    await next()
  })
  admin.get('/pending', c => {
    const owed = money.all().filter(({till, did}) => {
      return till.available > 0 && isPlatformManualProfile(world.market.storeOf(did))
    })
    return ok(
      c,
      owed.map(({did, till}) => ({
        sellerDid: did,
        currency: till.currency,
        amount: till.available,
        displayName: personOf(world, did).displayName,
        details: methods.get(did),
      })),
    )
  })
  admin.get('/history', c => {
    const rows = money.payouts.all().flatMap(({id, amount, currency, status, date}) => {
      const sellerDid = money.payouts.get(id)?.owner
      return status === 'completed' ? {id, sellerDid, currency, amount, paidAt: date} : []
    })
    return ok(c, rows.slice(0, queryOf(c).limit(50)))
  })
  admin.post('/paid', async c => {
    const paid = paidByHand(await jsonBody(c))
    const till = money.tillsOf(paid.sellerDid).find(one => one.currency === paid.platformCurrency)
    if (!till || paid.platformAmount > till.available) throw refused('So much is not owed')
    money.take(paid.sellerDid, till.currency, paid.platformAmount)
    const {sellerDid, disbursementReference: reference, ...told} = paid
    const date = new Date().toISOString()
    money.payouts.add(sellerDid, {
      id: `payout-${randomUUID()}`,
      status: 'completed',
      source: 'manual',
      reference,
      amount: paid.platformAmount,
      currency: paid.platformCurrency,
      ...told,
      requestedAt: date,
      arrivalDate: date,
      date,
    })
    return ok(c)
  })
  app.route('/admin', admin)

  return app
}

function paidByHand(body: Fields) {
  const platformAmount = body.number('platformAmount')
  const disbursementMethod = body.text('disbursementMethod')
  if (!(platformAmount > 0)) throw refused('Say how much was paid')
  if (!METHODS.includes(disbursementMethod)) throw refused('Unknown payout method')
  const told = given(body, {
    sellerCurrency: 'text',
    amountSellerCurrency: 'number',
    exchangeRate: 'number',
    disbursementReference: 'text',
    notes: 'text',
  } as const)
  if ([told.amountSellerCurrency, told.exchangeRate].some(one => one !== undefined && !(one > 0))) {
    throw refused('Check the amounts')
  }
  const sellerDid = body.text('sellerDid')
  const platformCurrency = body.text('platformCurrency')
  return {...told, sellerDid, platformCurrency, platformAmount, disbursementMethod}
}
