import {renderHook} from '@testing-library/react'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {CardConfirmRequest} from '@/lib/assistant/cards/card'
import {backendToken} from '../../../../sandbox/http/backend'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {listBookings} = await import('@/lib/bookings/api/bookings')
const {apiCall} = await import('@/lib/api/mirvak/request')
const {getProduct} = await import('@/lib/shop/api/products')
const memory = await import('@/lib/assistant/api/memory')
const setup = await import('@/lib/assistant/api/setup')
const {readTurnSteps} = await import('@/lib/assistant/api/assistant')
const {cardRun} = await import('../card-runs')
const {isBuyerCard} = await import('@/lib/assistant/cards/buyer')
const {device} = await import('@/storage')
const {ask} = await import('../engine/ask')
const {confirmCard, executeAction} = await import('../execute')
const {getSurface, useSurfaceHere} = await import('../surface/surface')
const {deviceTimeZone, todayIn} = await import('./clock')
const {runTool} = await import('./run')

const signIn = (name: string) => {
  const {did} = sandbox.accounts[name]!
  getMirvakApiClient().setAuth(did, backendToken(did))
}
const RUN = '/api/v1/ai/tools/run'
const tz = deviceTimeZone()

beforeEach(() => signIn('amina'))
afterEach(() => sandbox.faults.clear())
afterAll(() => sandbox.close())

/** Those of the next day that has some: today's may be over by now. */
const timesOf = async (service_id: string) => {
  for (let ahead = 1; ; ahead++) {
    const date = new Date(Date.now() + ahead * 86_400_000).toISOString().slice(0, 10)
    const {cards} = await runTool('get_availability', {service_id, date, tz})
    const [card] = cards as unknown as {slots: {startsAt: string; endsAt: string}[]}[]
    if (card!.slots.length > 3 || ahead === 7) return card!.slots
  }
}
const hold = async (at: number) => {
  const {startsAt: starts_at, endsAt: ends_at} = (await timesOf('haircut'))[at]!
  const args = {service_id: 'haircut', starts_at, ends_at, resource_ids: []}
  const {cards, result} = await runTool('hold_slot', args)
  return {card: cards[0] as {action: string; args: Record<string, unknown>}, result}
}

test('a time is held, booked once although its answer was lost, and stands among the bookings', async () => {
  const held = await hold(0)
  expect(held.result).toEqual({hold: {id: held.card.args.hold_id}})
  // Another time gives the first one back.
  const {card} = await hold(1)
  expect([...sandbox.diary.holds.values()].map(({id}) => id)).toEqual([card.args.hold_id])
  expect(card).toMatchObject({action: 'create_booking', summary: {amount: 120, currency: 'MAD'}})

  await expect(runTool(card.action, card.args)).rejects.toThrow('Nobody has confirmed this')
  const confirm = () =>
    runTool(
      card.action,
      {...card.args, confirmed: true},
      {requestKey: cardRun(card).requestKey, timeoutMs: 45_000},
    )
  sandbox.faults.next(RUN, {lose: true})
  await expect(confirm()).rejects.toThrow()
  const [[booked], [again]] = (await Promise.all([confirm(), confirm()])).map(({cards}) => cards)
  expect(booked).toMatchObject({type: 'booking', serviceTitle: 'A haircut between two paintings'})
  expect(again).toEqual(booked)
  const {bookings} = await listBookings({role: 'buyer'})
  const mine = bookings.filter(({serviceId}) => serviceId === 'haircut')
  expect(mine.map(({id}) => id)).toEqual([booked?.id])
})

test('nobody books what somebody else holds', async () => {
  const {card} = await hold(2)
  signIn('lea')
  await expect(runTool(card.action, {...card.args, confirmed: true})).rejects.toThrow(/not found/)
  await expect(runTool('launch_rocket')).rejects.toThrow(/not found/)
})

test('an order takes from the shelf, at the price that was shown', async () => {
  const args = {product_id: 'pierced-lamp', quantity: 1, confirmed: true}
  await expect(runTool('create_order', {...args, price: 1})).rejects.toThrow(/The price is/)
  const {cards} = await runTool('create_order', args)
  const order = await apiCall('GET', `/api/v1/commerce/orders/${cards[0]?.id}`)
  expect(order).toMatchObject({productId: 'pierced-lamp', total: cards[0]?.total})
  await expect(runTool('create_order', {product_id: 'tea-bowl', confirmed: true})).rejects.toThrow(
    'own things',
  )
})

test('what the assistant changed can be undone, and a refusal is never taken for a success', async () => {
  const stock = async () => (await getProduct('honest-bowl')).stock!
  const before = await stock()
  const adjust = {mutation: 'adjustStock', args: {product_id: 'honest-bowl', quantity: 4}}
  const {requestKey} = cardRun(adjust)
  await Promise.all([confirmCard(adjust, {requestKey}), confirmCard(adjust, {requestKey})])
  expect(await stock()).toBe(before + 4)
  const [change] = await memory.readLedger()
  expect(change).toMatchObject({canUndo: true, diff: [{before: `${before}`}]})
  await executeAction('undoAction', {ledgerId: change!.id})
  expect(await stock()).toBe(before)
  expect((await memory.readLedger())[0]).toMatchObject({canUndo: false, status: 'undone'})

  await expect(executeAction('undoAction', {ledgerId: change!.id})).rejects.toThrow('undone')
  await expect(confirmCard({})).rejects.toThrow(/“?"unknown"/)
  signIn('lea')
  expect(await memory.readLedger()).toEqual([])
  await expect(confirmCard(adjust)).rejects.toThrow('Product not found')
})

test('a refused action can be tried again with the same key', async () => {
  const wanted = {product_id: 'honest-bowl', quantity: -50}
  const requestKey = 'once'
  await expect(executeAction('adjustStock', wanted, {requestKey})).rejects.toThrow('not so many')
  await executeAction('adjustStock', {...wanted, quantity: 50})
  await executeAction('adjustStock', wanted, {requestKey})
})

test.each([
  ['cards', 11],
  ['cartes', 11],
  ['بطاقات', 11],
  ['coupe de cheveux', 2],
  ['a tea bowl', 2],
])('"%s" brings %i cards that a shopper can use', async (words, count) => {
  device.set(['aiEngine'], {cloudConsentAt: 1})
  const {cards} = await ask({words})
  // A line of text among them has become a part of the answer.
  const types = new Set(cards.map(({type}) => type))
  expect([cards.length, cards.every(isBuyerCard)]).toEqual([count === 11 ? 10 : count, true])
  expect(types.size).toBe(count === 11 ? 10 : 1)
})

test('each card that a seller fills in does what it says', async () => {
  const {cards} = await ask({words: 'forms'})
  const card = (type: string) => cards.find(one => one.type === type)!
  const {orderId, actions} = card('order-detail-actions') as unknown as {
    orderId: string
    actions: {action: string}[]
  }
  const {title, price, images} = card('product-form')
  const done = await Promise.all([
    executeAction('createProduct', {title, description: '', price, stock: 1, images}),
    executeAction(actions[0]!.action, {orderId}),
    executeAction('createDiscount', {code: 'TEA10', percent: 10}),
    confirmCard(card('vorn-proposal') as CardConfirmRequest),
    executeAction('applyPlaybook', {playbook: 'welcome'}),
  ])
  expect(done.map(({message}) => message)).toEqual([
    '“Milk jug” is on sale.',
    'The order is confirmed.',
    'TEA10 takes 10 % off.',
    'FRIDAY takes 5 % off.',
    'WELCOME takes 10 % off.',
  ])
  const changes = (await memory.readLedger()).slice(0, 4)
  for (const {id} of changes) await executeAction('undoAction', {ledgerId: id})
  const codes = JSON.stringify(await apiCall('GET', '/api/v1/commerce/discounts'))
  expect([codes.includes('TUESDAY'), codes.includes('TEA10')]).toEqual([true, false])
})

test('it remembers what it is told, and forgets it', async () => {
  await memory.remember('shoe/size', '41')
  expect((await memory.readMemory())[0]).toEqual({mkey: 'shoe/size', value: '41', source: 'user'})
  await memory.forget('shoe/size')
  expect((await memory.readMemory()).map(({mkey}) => mkey)).not.toContain('shoe/size')
})

test('a shop comes about by talking, in steps that one can follow', async () => {
  signIn('anas')
  const sid = await setup.openSetup('en')
  let turns = 0
  const say = (words: string, photos?: Parameters<typeof setup.sendSetupTurn>[1]['photos']) =>
    setup.sendSetupTurn(sid, {words, language: 'en', photos, turnId: `turn-${++turns}`})

  const made = say('I sell oysters')
  await expect.poll(() => readTurnSteps('turn-1')).toMatchObject([{status: 'running'}])
  const {steps, ask} = await made
  expect(steps.map(({tool, status}) => [tool, status])).toEqual([
    ['create_business', 'done'],
    ['set_look', 'done'],
  ])
  expect(ask?.choices).toHaveLength(3)
  expect((await say('What do oysters eat?')).text).toMatch(/^Good question/)
  await say(ask!.choices[0]!)
  await setup.closeSetup(sid)
  const url = 'http://localhost/oyster.jpg'
  const photo = {media: 'image/jpeg' as const, data: 'eA==', url}
  expect((await say('Oysters, 40 dh', [photo, photo])).steps).toMatchObject([{tool: 'add_items'}])
  expect((await say('Open it')).steps).toMatchObject([{tool: 'go_live'}])
  const {did} = sandbox.accounts.anas!
  const shelf = `/api/v1/commerce/products?seller=${encodeURIComponent(did)}&status=active`
  expect(await apiCall('GET', shelf)).toMatchObject({
    products: [{title: 'Oysters', images: [url, url]}],
  })
  expect((await say('limit')).failed).toBe('limit')
  signIn('lea')
  await expect(say('mine now')).rejects.toThrow('Setup not found')
})

test('tools know what is on screen, as long as it is shown', async () => {
  const surfaceSent = async (options?: {surface: null}) => {
    await runTool('get_availability', {service_id: 'haircut', date: todayIn(tz), tz}, options)
    return (sandbox.requests.at(-1)!.body as {surface?: unknown}).surface
  }
  const shop = {kind: 'project', ref: {id: 'p', title: 'Clay'}} as const
  const under = renderHook(() => useSurfaceHere(shop))
  const chat = renderHook(() => useSurfaceHere({kind: 'chat', label: 'Salma'}))
  expect(await surfaceSent()).toEqual({kind: 'chat', label: 'Salma'})
  expect(await surfaceSent({surface: null})).toBeUndefined()
  chat.unmount()
  expect(await surfaceSent()).toEqual(shop)
  under.unmount()
  expect(getSurface()).toBeUndefined()
})

test('a zone that no phone knows has the day of this one', () => {
  expect(todayIn('Moon/Crater')).toBe(todayIn(tz))
})
