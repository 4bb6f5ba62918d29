import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import {accountOf, guestsRead, jsonBody, ok, queryOf, type Signed} from '../../http/backend'
import type {Discount} from '../../world/market/market'
import type {World} from '../../world/world'
import {thingsOf} from './basket'
import {given, ownRow, refused} from './requests'
import {amountOf, cents, type Wanted} from './selling'

const FIELDS = {
  code: 'text',
  discountType: 'text',
  discountValue: 'number',
  currency: 'text',
  description: 'text',
  minOrderAmount: 'number',
  usageLimit: 'number',
  perUserLimit: 'number',
  expiresAt: 'text',
  active: 'flag',
} as const

export function discounts(world: World) {
  const shelf = world.market.discounts
  const app = new Hono<Signed>()
  app.use(guestsRead(world))

  app.get('/', c => {
    const query = queryOf(c)
    const mine = shelf.of(accountOf(c)).filter(({active}) => active || !query.flag('active'))
    return ok(c, {discounts: mine.slice(0, query.limit(50)).map(view)})
  })

  app.get('/store/:did', c => ok(c, shelf.of(c.req.param('did')).filter(isRunning).map(view)))

  app.post('/validate', async c => {
    const body = await jsonBody(c)
    const {things} = thingsOf(world, accountOf(c), body)
    const found = reductionOf(world, body.text('code'), things, accountOf(c))
    if (!found?.valid) return ok(c, {valid: false, message: found?.message})
    const {amount, currency} = found
    return ok(c, {valid: true, amount, currency})
  })

  app.post('/', async c => {
    const body = await jsonBody(c)
    const made = {active: true, ...given(body, FIELDS), code: body.text('code'), usageCount: 0}
    const discount = {...made, id: `discount-${randomUUID()}`} as Discount
    check(discount)
    return ok(c, view(shelf.add(accountOf(c), discount)))
  })

  app.patch('/:id', async c => {
    const discount = ownRow(c, shelf, 'Discount')
    const changed = {...discount, ...given(await jsonBody(c), FIELDS)} as Discount
    check(changed)
    return ok(c, view(Object.assign(discount, changed)))
  })

  app.delete('/:id', c => {
    shelf.remove(ownRow(c, shelf, 'Discount').id)
    return ok(c)
  })

  return app
}

function check({code, discountType, discountValue}: Discount) {
  if (!code.trim()) throw refused('A discount needs a code')
  if (discountType !== 'percentage' && discountType !== 'fixed') {
    throw refused(`Unknown kind of discount "${discountType}"`)
  }
  const isTooMuch = discountType === 'percentage' && discountValue > 100
  if (!(discountValue > 0) || isTooMuch) throw refused('This discount is not possible')
}

const view = ({usedBy: _, ...discount}: Discount) => discount

/** Somebody has bought with it. */
export function countUse(discount: Discount, buyer: string) {
  discount.usageCount++
  discount.usedBy ??= new Map()
  discount.usedBy.set(buyer, (discount.usedBy.get(buyer) ?? 0) + 1)
}

const isRunning = ({active, expiresAt, usageLimit, usageCount}: Discount) =>
  active &&
  !(expiresAt && expiresAt < new Date().toISOString()) &&
  !(usageLimit && usageCount >= usageLimit)

type Reduction =
  | {valid: false; message: string}
  | {
      valid: true
      discount: Discount
      amount: number
      currency: string
      /** How much of it falls on each thing. */
      shares: Map<Wanted, number>
    }

/**
 * What a code takes off: it counts for the things of the shop that gave it, in one currency. Nothing without a code.
 */
export function reductionOf(
  {market}: World,
  text: string,
  things: Wanted[],
  buyer: string,
): Reduction | undefined {
  const code = text.trim().toUpperCase()
  if (!code) return
  const discount = market.discounts.all().find(one => one.code.toUpperCase() === code)
  if (!discount) return {valid: false, message: 'This code doesn’t exist'}
  if (!isRunning(discount)) return {valid: false, message: 'This code has run out'}
  const {perUserLimit, usedBy} = discount
  if (perUserLimit && (usedBy?.get(buyer) ?? 0) >= perUserLimit) {
    return {valid: false, message: 'You have used this code already'}
  }
  const seller = market.discounts.get(discount.id)?.owner
  const sold = things.filter(({product}) => product.sellerDid === seller)
  if (!sold.length) return {valid: false, message: 'This code is for another shop'}
  const {minOrderAmount = 0, discountType, discountValue} = discount
  const hasAmount = discountType === 'fixed' || minOrderAmount > 0
  const currency = (hasAmount && discount.currency) || sold[0].product.currency
  const its = sold.filter(({product}) => product.currency === currency)
  if (!its.length) return {valid: false, message: `This code is for things in ${currency}`}
  const full = cents(its.reduce((sum, one) => sum + amountOf(one), 0))
  if (full < minOrderAmount) {
    return {valid: false, message: `This code counts from ${minOrderAmount} ${currency} on`}
  }
  const off = discountType === 'percentage' ? (full * discountValue) / 100 : discountValue
  const amount = Math.min(cents(off), full)
  const shares = new Map<Wanted, number>()
  let left = amount
  its.forEach((one, index) => {
    const isLast = index === its.length - 1
    const share = isLast ? left : cents((amount * amountOf(one)) / full)
    shares.set(one, share)
    left = cents(left - share)
  })
  return {valid: true, discount, amount, currency, shares}
}
