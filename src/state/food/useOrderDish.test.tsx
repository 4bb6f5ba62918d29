import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import type {SentenceAction} from '@/lib/actions/action'
import {type EatDish, rankDishes} from '@/lib/food/dishes'
import {preview} from '@/platform/preview'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
sandbox.otherSide.stop()
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const showNotice = vi.hoisted(() => vi.fn(async (_: {title: string}) => 'ok'))
vi.mock('@/state/shell/notices', () => ({showNotice}))
const show = vi.hoisted(() => vi.fn())
vi.mock('@/state/shell/toasts', () => ({show}))

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {readFoodMenu} = await import('@/lib/food/api/requests')
const {useMyOpenFoodOrdersQuery} = await import('@/state/food/queries/orders')
const {changeWishes, getFood} = await import('./food-page')
const {createAddress} = await import('@/lib/orders/api/addresses')
const {useCurrentAccountProfile} = await import('@/state/people/useCurrentAccountProfile')
const {account} = await import('@/storage')
const {useOrderDish} = await import('./useOrderDish')

const {lea} = sandbox.accounts
const CHECKOUT = '/api/v1/commerce/checkout'
const HERE = {lat: 34.0201, lng: -6.8299}

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  showNotice.mockClear()
})
afterAll(() => sandbox.close())

const meals = () => sandbox.kitchens.ordersOf(lea.did).length

const openHungry = () =>
  openApp(lea, () => {
    useBackend()
    const open = useMyOpenFoodOrdersQuery(false).data
    return {...useOrderDish(), open, profile: useCurrentAccountProfile()}
  })

/** The first dish that one tap orders, as it stands on the menu now. */
async function findDish() {
  const menu = (await readFoodMenu('darnaji'))!
  return rankDishes([{store: menu.store, menu}], 'meal:dinner')[0]!
}

const sentence = (lat = HERE.lat): SentenceAction => ({
  key: 'eat',
  editing: null,
  inTab: true,
  slots: {from: {value: {id: 'here', name: '', ...HERE, lat}, weak: false}},
})

test('one wish is one meal, also when its place has a name by the next press, or the phone has moved', async () => {
  const app = await openHungry()
  const dish = await findDish()
  const order = (lat?: number) => act(() => app.now.orderDish(sentence(lat), dish))
  const before = meals()
  await app.find(({open}) => open?.length === before)
  sandbox.faults.next(CHECKOUT, {lose: true})
  preview.place = undefined
  expect(await order()).toBe(false)
  preview.place = {latitude: HERE.lat, longitude: HERE.lng, street: 'Rue Souika', city: 'Rabat'}
  expect(await order()).toBe(true)
  expect(meals() - before).toBe(1)

  await app.find(({open}) => open?.length === before + 1)
  sandbox.faults.next(CHECKOUT, {lose: true})
  expect(await order()).toBe(false)
  expect(await order(HERE.lat + 0.001)).toBe(false)
  expect(meals() - before).toBe(2)
  // A service between the phone and the kitchen knows no more than the phone.
  sandbox.faults.next(CHECKOUT, {status: 502})
  await order()
  const unsure = 'We can’t tell yet whether your order went through'
  expect(showNotice.mock.calls.map(([{title}]) => title)).toEqual([
    unsure,
    unsure,
    'This has already been ordered',
    unsure,
  ])
})

test('nothing is ordered at a price that nobody saw', async () => {
  const app = await openHungry()
  const order = (dish: EatDish) => act(() => app.now.orderDish(sentence(), dish))
  const before = meals()
  const kitchen = sandbox.kitchens.named('darnaji')!
  const raiseFee = () => {
    kitchen.settings.delivery_fee_cents += 500
  }
  const raisePrice = ({item}: EatDish) => {
    sandbox.kitchens.dishOf(kitchen, item.product_id!)!.price += 7
  }
  for (const raise of [raiseFee, raisePrice]) {
    const dish = await findDish()
    raise(dish)
    expect(await order(dish)).toBe(false)
    expect(show).toHaveBeenLastCalledWith(expect.stringMatching(/price has changed/), {
      type: 'error',
    })
  }
  expect(meals()).toBe(before)
  expect(await order(await findDish())).toBe(true)
})

test('the menu of a kitchen that is paid by card knows where the meal goes, and when', async () => {
  const app = await openHungry()
  const before = meals()
  const data = {cardPayEnabled: true, codEnabled: false}
  sandbox.faults.next('*/commerce/store/*', {body: {success: true, data}, times: 9})
  const time = new Date(Date.now() + 86_400_000).toISOString()
  const action = sentence()
  action.slots.at = {value: {iso: time}, weak: false}
  expect(await act(async () => app.now.orderDish(action, await findDish()))).toBe(false)
  expect(getFood()).toMatchObject({spot: HERE, wishes: {time}, step: {name: 'menu'}})
  // The next sentence says no hour, and nothing was chosen for that of the last one.
  action.slots.at = {value: {now: true}, weak: true}
  await act(async () => app.now.orderDish(action, await findDish()))
  expect(getFood().wishes.time).toBeUndefined()
  expect(meals()).toBe(before)
})

test('whoever brings a dish can call its buyer, or who lives where it goes, and nobody else unasked', async () => {
  let app = await openHungry()
  const address = {city: 'Rabat', country: 'MA'}
  const own = {...address, name: 'Léa', line1: 'Rue Souika 12', phone: '+212661000007'}
  const parents = {...address, name: 'Odile', line1: 'Rue des Consuls 14', phone: '+212661000008'}
  await createAddress({...parents, isDefault: true})
  showNotice.mockResolvedValueOnce(null as never)
  expect(await act(async () => app.now.orderDish(sentence(), await findDish()))).toBe(false)
  expect(showNotice).toHaveBeenLastCalledWith(
    expect.objectContaining({body: expect.stringContaining(parents.name)}),
  )
  // Once they have said yes to a number, nobody asks them again; a no holds while the app is open.
  const aunt = {...parents, name: 'Sylvie', line1: 'Rue Atlas 5', phone: '+212661000009'}
  for (const [other, answer] of [
    [parents, 'yes'],
    [aunt, 'no'],
  ] as const) {
    if (other === aunt) await createAddress({...aunt, isDefault: true})
    closeApp()
    app = await openHungry()
    showNotice.mockClear()
    showNotice.mockResolvedValueOnce(answer)
    for (const _ of 'ab') {
      expect(await act(async () => app.now.orderDish(sentence(), await findDish()))).toBe(true)
    }
    expect(showNotice).toHaveBeenCalledTimes(1)
  }
  expect(account.get([lea.did, 'typed-couriers'])).toEqual({[parents.phone]: true})
  changeWishes({phone: undefined})
  await createAddress({...own, isDefault: false})
  closeApp()
  app = await openHungry()
  await app.find(({profile}) => profile)
  const there = sentence()
  there.slots.from!.value = {name: '14 Rue des Consuls, Rabat', ...HERE}
  for (const [action, phone] of [
    [sentence(), own.phone],
    [there, parents.phone],
  ] as const) {
    const before = new Set(sandbox.kitchens.ordersOf(lea.did))
    expect(await act(async () => app.now.orderDish(action, await findDish()))).toBe(true)
    const [meal] = sandbox.kitchens.ordersOf(lea.did).filter(order => !before.has(order))
    expect(meal?.address?.phone).toBe(phone)
  }
})
