import {afterAll, afterEach, expect, test} from 'vitest'
import type {FoodCheckoutRequest} from '@/lib/food/api/requests'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
sandbox.otherSide.stop()
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {queryClient} = await import('@/state/queries/client')
const {checkoutFood, findFoodAddress, readFoodMenu, readFoodOrder, readKitchenOrders} =
  await import('@/lib/food/api/requests')
const {FOOD_QUERY_KEYS} = await import('./keys')
const kitchens = await import('./kitchens')
const menu = await import('./menu')
const orders = await import('./orders')
const settings = await import('./settings')
const {useMoveOrderMutation} = await import('@/state/orders/queries/sales/move-order')

const {amina, darnaji, lea} = sandbox.accounts
const HERE = {lat: 34.0201, lng: -6.8299}

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

const asked = (end: string) => sandbox.requests.filter(({path}) => path.endsWith(end))

/** Two of the sardines, in one of their sizes, for somebody who lives near by. */
async function sardines(requestKey?: string) {
  const {store, sections} = (await readFoodMenu('darnaji'))!
  const [dish] = sections[0]!.items
  const [six, ten] = dish!.modifier_groups[0]!.modifiers
  const request: FoodCheckoutRequest = {
    sellerDid: store.sellerDid,
    storeHandle: store.handle,
    fulfillment: 'delivery',
    items: [{product_id: dish!.product_id!, quantity: 2, modifiers: [ten!.id]}],
    paymentMethod: 'cod',
    source: 'app',
    tip_cents: 500,
    requestKey,
    address: {text: 'Rue des Consuls 14, Rabat', ...HERE},
  }
  return {six: six!.id, request}
}

test('kitchens near by are asked for once for one neighbourhood, and a menu by its name', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    return {
      none: kitchens.useFoodNearQuery(null),
      near: kitchens.useFoodNearQuery(HERE),
      close: kitchens.useFoodNearQuery({lat: HERE.lat + 0.0001, lng: HERE.lng}),
      menu: kitchens.useFoodMenuQuery('darnaji'),
    }
  })
  const {near, none, ...more} = await app.find(now => now.near.data && now.menu.data && now)
  expect(near.data).toHaveLength(9)
  expect(near.data?.filter(({open_now}) => !open_now)).toHaveLength(1)
  expect(near.data?.find(({handle}) => handle === 'lamarsa')?.delivers_here).toBe(false)
  expect(asked('/food/near')).toHaveLength(1)
  expect(none.fetchStatus).toBe('idle')
  expect(more.menu.data?.store.times.length).toBeGreaterThan(4)
  expect(await readFoodMenu('nobody')).toBeNull()
})

test('an order is worked out by the server, is one for each key, and moves by itself', async () => {
  const app = await openApp(lea, () => {
    useBackend()
    return orders.useMyOpenFoodOrdersQuery(false)
  })
  await app.find(now => now.data)
  const {six, request} = await sardines('one')
  sandbox.faults.next('/api/v1/commerce/checkout', {lose: true})
  await expect(checkoutFood(request)).rejects.toThrow()
  const {orderId} = await checkoutFood(request)
  await checkoutFood({...request, requestKey: 'two'})
  const mine = (await app.find(now => now.refetch())).data!
  expect(mine).toHaveLength(2)
  const order = await readFoodOrder(orderId!)
  // Two at 45 with 20 on top each, 12 to bring them, and a tip of 5.
  expect(order).toMatchObject({status: 'received', total: 147, sellerStoreName: 'Dar Naji'})

  const [line] = request.items
  const tooMany = {...line!, modifiers: [...line!.modifiers, six]}
  const far = {text: 'Fès', lat: 34.03, lng: -5}
  for (const wrong of [{items: [tooMany]}, {address: far}, {tip_cents: -5}, {items: []}]) {
    await expect(checkoutFood({...request, requestKey: undefined, ...wrong})).rejects.toMatchObject(
      {
        status: 400,
      },
    )
  }

  const statusAfterStep = async () => {
    sandbox.otherSide.step()
    return (await readFoodOrder(orderId!, order)).status
  }
  expect(await statusAfterStep()).toBe('preparing')
  expect(await statusAfterStep()).toBe('ready')
  // What the kitchen knows is laid over what was known before: the order itself is not read again.
  expect(asked(`/commerce/orders/${orderId}`)).toHaveLength(1)
  const steps = []
  for (let step = 0; step < 6; step++) steps.push(await statusAfterStep())
  expect(new Set(steps)).toEqual(new Set(['out_for_delivery', 'delivered', 'completed']))
})

test('an empty row of the kitchen is no order without a status', async () => {
  const app = await openApp(lea, () => {
    useBackend()
    return orders.useMyOpenFoodOrdersQuery(false)
  })
  await app.find(now => now.data)
  const {request} = await sardines()
  const {orderId} = await checkoutFood(request)
  const before = await readFoodOrder(orderId!)
  const path = `food/orders/${orderId}`
  sandbox.faults.next(path, {body: {success: true, data: {}}})
  expect(await readFoodOrder(orderId!, before)).toMatchObject({status: 'received', id: orderId})
  sandbox.faults.next(path, {status: 500})
  expect(await readFoodOrder(orderId!)).toMatchObject({status: 'received'})
  await expect(readFoodOrder('nothing')).rejects.toMatchObject({status: 404})
})

test('a refused step of the kitchen takes back that order alone', async () => {
  const app = await openApp(darnaji, () => {
    useBackend()
    return {list: orders.useKitchenOrdersQuery(false), move: orders.useMoveFoodOrderMutation()}
  })
  const list = await app.find(now => now.list.data)
  const [first, second] = list.filter(({status}) => status === 'received')
  const statusOf = (id: string) =>
    queryClient.getQueryData<typeof list>([FOOD_QUERY_KEYS.kitchen])?.find(one => one.id === id)
      ?.status

  const held = sandbox.faults.hold(`food/orders/${first!.id}/status`, {status: 409})
  const moving = app.now.move.mutateAsync({orderId: first!.id, status: 'preparing'})
  const refused = expect(moving).rejects.toMatchObject({status: 409})
  await expect.poll(() => statusOf(first!.id)).toBe('preparing')
  queryClient.setQueryData<typeof list>([FOOD_QUERY_KEYS.kitchen], now =>
    now?.map(one => (one.id === second!.id ? {...one, status: 'cancelled'} : one)),
  )
  held.letGo()
  await refused
  expect([statusOf(first!.id), statusOf(second!.id)]).toEqual(['received', 'cancelled'])

  // Without the kitchen's own list, that of the shop will do.
  sandbox.faults.next('food/orders/kitchen', {status: 404})
  expect((await readKitchenOrders()).length).toBeGreaterThan(5)
})

test('a meal that is moved on from its own page stands so in the kitchen at once', async () => {
  const app = await openApp(darnaji, () => {
    useBackend()
    return {list: orders.useKitchenOrdersQuery(false), move: useMoveOrderMutation()}
  })
  const list = await app.find(now => now.list.data)
  const order = list.find(({status}) => status === 'received')!
  const reading = sandbox.faults.hold('food/orders/kitchen', {method: 'GET'})
  await app.now.move.mutateAsync({order, status: 'preparing'})
  await reading.arrived
  await app.find(now => now.list.data?.find(({id}) => id === order.id)?.status === 'preparing')
  reading.letGo()
})

test('a new kitchen gets a menu with sections, and keeps what was saved', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    return {
      tree: menu.useFoodMenuTreeQuery(),
      settings: settings.useFoodSettingsQuery(),
      seed: menu.useSeedFoodMenuMutation(),
      add: menu.useAddDishMutation(),
      edit: menu.useEditDishMutation(),
      save: settings.useSaveFoodSettingsMutation(),
    }
  })
  const before = await app.find(now => now.tree.data && now.settings.data && now)
  expect(before.tree.data).toEqual({menus: [], unsectioned: []})
  expect(before.settings.data?.exists).toBe(false)
  await before.seed.mutateAsync()
  const [first] = await app.find(now => now.tree.data?.menus[0] && now.tree.data.menus)
  const {id} = first!.sections[1]!
  const group = {name: 'Size', required: true, min: 1, max: 1, modifiers: []}
  await app.now.add.mutateAsync({
    sectionId: id,
    input: {title: 'Couscous', price: 75, modifier_groups: [group]},
  })
  const dish = await app.find(now => now.tree.data?.menus[0]?.sections[1]?.items[0])
  expect(dish).toMatchObject({title: 'Couscous', price: 75, modifier_groups: [{name: 'Size'}]})
  await app.now.save.mutateAsync({minimum_cents: 4000, lat: 34.02, lng: -6.83})
  expect(
    await app.find(now => now.settings.data?.minimum_cents && now.settings.data),
  ).toMatchObject({
    minimum_cents: 4000,
    lat: 34.02,
    delivery_enabled: true,
  })

  // Whatever was saved shows, also when its answer was lost.
  sandbox.faults.next(/food\/settings$/, {method: 'PUT', lose: true})
  await expect(app.now.save.mutateAsync({accepting_orders: false})).rejects.toThrow()
  await app.find(now => now.settings.data?.accepting_orders === false)
  const {id: itemId} = dish!
  sandbox.faults.next(/\/items\//, {method: 'PATCH', lose: true})
  const soldOut = {title: 'Couscous', price: 75, available: false}
  await expect(app.now.edit.mutateAsync({itemId, input: soldOut})).rejects.toThrow()
  await app.find(now => now.tree.data?.menus[0]?.sections[1]?.items[0]?.available === false)
})

test('an address leads to a door, and never to the middle of a town', async () => {
  expect(await findFoodAddress('Rue Souika 3, Rabat', HERE)).toHaveLength(1)
  expect(await findFoodAddress('Rabat', HERE)).toEqual([])
})
