import {afterAll, beforeAll, expect, test} from 'vitest'
import {backendToken} from '../../http/backend'
import {type Sandbox, startSandbox} from '../../server'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await startSandbox({port: 0})
})
afterAll(() => sandbox.close())

const as = (name: string) => {
  const token = backendToken(sandbox.accounts[name].did)
  return async (path: string, body?: object) => {
    const response = await fetch(`${sandbox.settings.MIRVAK_API_URL}/api/v1${path}`, {
      method: body ? 'POST' : 'GET',
      headers: {authorization: `Bearer ${token}`, 'content-type': 'application/json'},
      body: body && JSON.stringify(body),
    })
    return (await response.json()).data
  }
}

type Visit = {completed_at: string; total_cents: number}
type Order = {id: string; createdAt: string; status: string; currency: string; total: number}

const LOST = ['cancelled', 'refunded', 'payment_failed', 'dispute_lost']
const sum = (amounts: number[]) =>
  Math.round(amounts.reduce((all, one) => all + one, 0) * 100) / 100
const sumOf = <Row>(rows: Row[], of: (row: Row) => number | undefined) =>
  sum(rows.map(row => of(row) ?? 0))

/** What a seller would add up from the pages of their orders and bookings. */
async function takenBy(name: string, days: number) {
  const ask = as(name)
  const orders: Order[] = []
  let cursor = ''
  do {
    const page = await ask(`/commerce/orders/seller?limit=20${cursor && `&cursor=${cursor}`}`)
    orders.push(...page.orders)
    cursor = page.hasMore ? encodeURIComponent(page.cursor) : ''
  } while (cursor)
  const first = new Date(Date.now() - (days - 1) * 24 * 3600_000).toISOString().slice(0, 10)
  const {currency} = await ask('/commerce/sales-summary')
  const counted = orders.filter(
    one =>
      one.createdAt.slice(0, 10) >= first &&
      one.currency === currency &&
      !LOST.includes(one.status) &&
      !(one.status === 'pending' && 'paymentMethod' in one && one.paymentMethod === 'stripe'),
  )
  const {returns} = await ask('/commerce/returns?status=refunded')
  const back = new Map<string, number>(
    returns.map((one: {orderId: string; refundAmount: number}) => [one.orderId, one.refundAmount]),
  )
  const bookings: Visit[] = await ask('/commerce/bookings?role=seller&status=completed&limit=100')
  const visits = bookings.filter(one => one.completed_at.slice(0, 10) >= first)
  const sold = sumOf(counted, one => one.total - (back.get(one.id) ?? 0))
  const total = sum([sold, sumOf(visits, one => one.total_cents / 100)])
  return {total, orders: counted.length + visits.length}
}

test.each([7, 30, 90])(
  'every report of %i days tells the takings that orders and visits add up to',
  async days => {
    const ask = as('amina')
    const report = (name: string) => ask(`/commerce/analytics/${name}?days=${days}`)
    const taken = await takenBy('amina', days)
    expect(taken.orders).toBeGreaterThan(5)

    const {totals, daily} = await report('revenue')
    expect(totals).toEqual(taken)
    expect(sumOf(daily as {revenue: number}[], one => one.revenue)).toBe(taken.total)
    const {current, previous} = await report('revenue-compare')
    expect(current).toEqual({totalRevenue: taken.total, orders: taken.orders})
    if (days < 90) {
      const both = await takenBy('amina', 2 * days)
      expect(previous.totalRevenue).toBe(sum([both.total, -taken.total]))
    }
    const {channels} = await report('channels')
    expect(sumOf(channels as {revenue: number}[], one => one.revenue)).toBe(taken.total)
    const {segments} = await report('segments')
    expect(sumOf(segments as {revenue: number}[], one => one.revenue)).toBe(taken.total)
    const {funnel} = await report('funnel')
    expect(funnel.at(-1).count).toBe(taken.orders)
    const attribution = await report('attribution')
    expect(sumOf(attribution.days as {revenue: number}[], one => one.revenue)).toBe(taken.total)
    expect(attribution.revenueBySource).toEqual(channels)
  },
)

test('a new order stands in all of them at once, under the way that it came by', async () => {
  const amina = as('amina')
  const lea = as('lea')
  const read = async () => {
    const {channels} = await amina('/commerce/analytics/channels?days=7')
    const live = channels.find(({source}: {source: string}) => source === 'live')
    const {todayRevenue} = await amina('/commerce/sales-summary')
    const {totals} = await amina('/commerce/analytics/revenue?days=7')
    return {live: live?.revenue ?? 0, today: todayRevenue, week: totals.total}
  }
  const before = await read()
  await lea('/commerce/checkout', {
    productId: 'small-plate',
    quantity: 2,
    paymentMethod: 'cod',
    source: 'live-stream',
    attributionUri: 'at://did:plc:x/live/tonight',
    shippingAddress: {
      name: 'Léa',
      line1: '12 rue',
      city: 'Lyon',
      country: 'FR',
      phone: '0639980104',
    },
  })
  const after = await read()
  const grown = sum([after.live, -before.live])
  expect(grown).toBeGreaterThan(0)
  expect([after.today - before.today, after.week - before.week]).toEqual([grown, grown])
  const {content} = await amina('/commerce/analytics/attribution?days=7')
  expect(content).toContainEqual(
    expect.objectContaining({contentUri: 'at://did:plc:x/live/tonight', orders: 1, revenue: grown}),
  )
})

test('two of ninety days were not counted, and the last one tells today’s followers', async () => {
  const ask = as('amina')
  const {growth} = await ask('/analytics/audience?period=90d')
  const {daily} = await ask('/commerce/analytics/revenue?days=90')
  expect([growth.length, daily.length]).toEqual([88, 88])
  const {followers} = await ask('/analytics/overview?period=90d')
  expect(growth.at(-1).followers).toBe(followers.value)
  expect((await ask('/analytics/audience?period=7d')).growth).toHaveLength(7)
})

test('whoever has no shop has no figures', async () => {
  const ask = as('zineb')
  const {totals, daily} = await ask('/commerce/analytics/revenue')
  expect([totals, daily]).toEqual([{total: 0, orders: 0}, []])
  expect((await ask('/commerce/analytics/funnel')).funnel[0].count).toBe(0)
  expect(await ask('/commerce/analytics/visitors-live')).toEqual({count: 0})
  expect(await ask('/analytics/overview')).toEqual({})
  expect((await ask('/analytics/content')).posts).toEqual([])
})

test('visitors stay, or come one after the other', async () => {
  const ask = as('amina')
  const count = async () => (await ask('/commerce/analytics/visitors-live')).count
  expect(await count()).toBe(await count())
  sandbox.visitors.areComing = true
  expect((await count()) - (await count())).toBe(-1)
})
