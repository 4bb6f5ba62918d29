import {afterAll, expect, test} from 'vitest'
import {backendToken} from '../../../../sandbox/http/backend'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {isFreeAt, queryAvailability} = await import('@/lib/bookings/api/availability')
const {getPayoutSettings} = await import('@/lib/money/api/diamond-payouts')
const {getPayoutMethod, requestSellerPayout} = await import('@/lib/money/api/payouts')
const {getBasket, getCheckoutCapabilities, getShippingRates} = await import(
  '@/lib/orders/api/basket'
)
const {renewVariants} = await import('@/lib/shop/api/products')
const {getStoreProfile} = await import('@/lib/shop/api/store')

const {did} = sandbox.accounts.amina
getMirvakApiClient().setAuth(did, backendToken(did))
afterAll(() => sandbox.close())

const told = (data?: unknown) => ({status: 200, body: {success: true, data}})
const MISSING = {status: 404}
const START = '2030-05-01T09:00:00Z'
const END = '2030-05-01T10:00:00Z'
const LINE = {id: 'line', quantity: 2, product: {title: 'Lamp', price: '12.50', currency: 'MAD'}}

test.each<[name: string, path: string, answer: object, ask: () => Promise<unknown>, got: unknown]>([
  [
    'a payout without an id',
    '*/request',
    told(),
    () => requestSellerPayout({amount: 5}),
    undefined,
  ],
  ['a seller without a store', '*/store/*', MISSING, () => getStoreProfile(did), {}],
  ['a seller who never said where money goes', '*/method', MISSING, getPayoutMethod, {}],
  ['the same, for diamonds', '*/settings', MISSING, getPayoutSettings, {data: {}}],
  [
    'a basket of which nobody says how it is paid for',
    '*/capabilities',
    told({}),
    getCheckoutCapabilities,
    {codBlockedBy: null},
  ],
  [
    'a line whose product names neither itself nor its seller',
    '*/basket',
    told({items: [LINE]}),
    getBasket,
    {items: [{id: 'line', quantity: 2, product: {id: '', sellerDid: '', price: 12.5}}]},
  ],
  [
    'ways of delivery with another name for their price, or none',
    '*/rates',
    told([{id: 'post', rate_amount: 20}, {id: 'van'}]),
    () => getShippingRates(['line'], 'MA'),
    [{rateAmount: 20}, {rateAmount: 0}],
  ],
  [
    'times of which only the hour is known, or not even that',
    '*/availability',
    told({
      slots: [
        {starts_at: START, ends_at: END, available_resource_ids: null, capacity_remaining: null},
        {ends_at: END},
      ],
    }),
    () => queryAvailability({serviceId: 'surf-lesson', date: '2030-05-01'}),
    [{startsAt: START, availableResourceIds: undefined, capacityRemaining: undefined}],
  ],
])('%s', async (_, path, answer, ask, got) => {
  sandbox.faults.next(path, answer)
  const answered = await ask()
  if (got === undefined) expect(answered).toBeUndefined()
  else expect(answered).toMatchObject(got as object)
})

test('a missing list rules out nobody who was chosen, and takes away no variant that was there', async () => {
  const time = {startsAt: START, endsAt: END}
  const free = [undefined, ['karim'], []].map(availableResourceIds =>
    isFreeAt({...time, availableResourceIds}, 'karim'),
  )
  expect(free).toEqual([true, true, false])

  sandbox.faults.next('*/variants', {...told(), times: 2})
  const before = [{id: 's', isActive: true, optionValues: []}]
  await expect(renewVariants('lamp', before)).rejects.toMatchObject({status: 0})
  expect(await renewVariants('lamp', [])).toEqual([])
})
