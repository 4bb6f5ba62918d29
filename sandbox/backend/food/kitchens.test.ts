import {afterAll, expect, test} from 'vitest'
import {startSandbox} from '../../server'
import {callsTo} from '../../test-calls'

const sandbox = await startSandbox({port: 0})
sandbox.otherSide.stop()
afterAll(() => sandbox.close())

test('a meal is sold by the restaurant, not by the shop that its cook had before', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  const [hers, buyer] = await Promise.all([backendToken('salma'), backendToken('lea')])
  const title = 'Soupe de Fès'
  const asked = {title, vertical: 'restaurant', capabilities: ['commerce'], requestKey: 'soup'}
  const {data} = await ask('/api/v1/studio/projects', {token: hers, body: asked})
  const {id: projectId} = data
  const shop = {
    playbook_key: 'restaurant',
    project_id: projectId,
    shop_name: title,
    items: [],
  }
  await ask('/api/v1/commerce/playbooks/apply', {token: hers, body: shop})

  const {data: seeded} = await ask('/api/v1/food/menus/seed', {token: hers, body: {}})
  const [section] = seeded.menu.sections
  const dish = {title: 'Harira', price: 20, currency: 'MAD', available: true, modifierGroups: []}
  const items = `/api/v1/food/menus/sections/${section.id}/items`
  const {product_id} = (await ask(items, {token: hers, body: dish})).data.item
  const order = {
    sellerDid: sandbox.accounts.salma.did,
    items: [{product_id, quantity: 1, modifiers: []}],
    fulfillment: 'pickup',
    paymentMethod: 'cod',
  }
  const {data: placed} = await ask('/api/v1/commerce/checkout', {token: buyer, body: order})
  expect(placed.order).toMatchObject({projectId, sellerStoreName: title})
})

test('a kitchen has the same stars on its menu and on its page, from those who ate there', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('lea')
  const {data} = await ask('/api/v1/food/stores/lallazohra/menu', {token})
  const {data: page} = await ask(`/api/v1/commerce/store/${data.store.seller_did}`, {token})
  expect(page.reviewCount).toBeGreaterThan(0)
  expect(data.store.place.rating).toBe(page.averageRating)
})
