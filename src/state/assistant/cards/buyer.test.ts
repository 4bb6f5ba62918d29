import {i18n} from '@lingui/core'
import {renderHook} from '@testing-library/react'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {localDateKey, shiftKey} from '@/lib/days'
import {preview} from '@/platform/preview'
import {backendToken} from '../../../../sandbox/http/backend'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
i18n.loadAndActivate({locale: 'en', messages: {}})
const [show, showError, openInFront] = vi.hoisted(() => [vi.fn(), vi.fn(), vi.fn()])
vi.mock('@/state/shell/toasts', () => ({show, showError}))
vi.mock('@/state/shell/islands/open-from-island', () => ({openInFront}))
/** In the evening today has hardly a time left; this day has all of them. */
vi.mock('@/state/assistant/tools/clock', () => ({
  deviceTimeZone: () => 'UTC',
  todayIn: () => shiftKey(localDateKey(new Date()), 2),
}))

const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {cardRun} = await import('@/state/assistant/card-runs')
const {useTypedBooking} = await import('@/state/bookings/typed')
const {choiceOf, confirmCard, dismissCard, holdSlot, loadTimes, noteShown, onCardConfirmed} =
  await import('./buyer')

const {did} = sandbox.accounts.amina!
const service = () => ({type: 'service', id: 'surf-lesson', title: 'Surf'}) as const
const runs = (name: string) =>
  sandbox.requests
    .filter(({path}) => path.endsWith('/tools/run'))
    .map(({body}) => body as {name: string; timezone: string; requestKey?: string})
    .filter(body => body.name === name)
const stateOf = (card: object) => cardRun(card).outcome.get()

async function heldSlot() {
  const card = service()
  await loadTimes(card)
  const {cards} = stateOf(card) as unknown as {cards: Parameters<typeof holdSlot>[0][]}
  const times = cards[0]!
  await Promise.all([holdSlot(times, times.slots![0]!), holdSlot(times, times.slots![1]!)])
  return choiceOf(times).get().confirmation!
}

beforeEach(() => {
  getMirvakApiClient().setAuth(did, backendToken(did))
  sandbox.requests.length = 0
  show.mockClear()
})
afterEach(() => sandbox.faults.clear())
afterAll(() => sandbox.close())

test('a time is held and booked once, with one key for every try', async () => {
  // Wherever the phone is, the hour is that of the place.
  for (const resource of sandbox.diary.resourcesFor('surf-lesson')) resource.timezone = 'Asia/Tokyo'
  preview.announced.length = 0
  const card = await heldSlot()
  expect(runs('hold_slot')).toHaveLength(1)
  const heard: unknown[] = []
  const stop = onCardConfirmed(({action, cards}) => heard.push(action, cards[0]?.type))
  const gone = noteShown(card)
  sandbox.faults.next('/api/v1/ai/tools/run', {lose: true})
  await Promise.all([confirmCard(card), confirmCard(card)])
  expect(stateOf(card).state).toBe('failed')
  await confirmCard(card)
  await confirmCard(card)
  expect(stateOf(card)).toMatchObject({state: 'done', cards: [{type: 'booking'}]})
  const keys = runs('create_booking').map(({requestKey}) => requestKey)
  expect([keys.length, new Set(keys).size]).toEqual([2, 1])
  const zones = [...runs('hold_slot'), ...runs('create_booking')].map(({timezone}) => timezone)
  expect(new Set(zones)).toEqual(new Set(['Asia/Tokyo']))
  expect(heard).toEqual(['create_booking', 'booking'])
  expect(show).not.toHaveBeenCalled()
  expect(preview.announced).toEqual(['Not booked yet: your yes is still missing.', 'Booked.'])
  gone()
  stop()
})

test('a service that can’t be read is neither held nor booked by a guess', async () => {
  const card = service()
  await loadTimes(card)
  const {cards} = stateOf(card) as unknown as {cards: Parameters<typeof holdSlot>[0][]}
  const times = cards[0]!
  const fail = (path: string) => sandbox.faults.next(`*/services/surf-lesson${path}`, {status: 503})
  for (const path of ['', '/resources']) {
    fail(path)
    await holdSlot(times, times.slots![0]!)
    expect(choiceOf(times).get()).toEqual({error: expect.any(String)})
  }
  expect(runs('hold_slot')).toEqual([])
  await holdSlot(times, times.slots![0]!)
  const asked = choiceOf(times).get().confirmation!
  fail('/resources')
  await confirmCard(asked)
  expect([stateOf(asked).state, runs('create_booking')]).toEqual(['failed', []])
  await dismissCard(asked)
  expect(stateOf(asked).state).toBe('dismissed')
})

test.each(['Cancel', 'another time'])(
  'a time that was booked without an answer is not lost by %s',
  async way => {
    const card = service()
    await loadTimes(card)
    const {cards} = stateOf(card) as unknown as {cards: Parameters<typeof holdSlot>[0][]}
    const times = cards[0]!
    const first = times.slots!.at(-1)
    const second = times.slots![0]
    await holdSlot(times, first!)
    const asked = choiceOf(times).get().confirmation!
    sandbox.faults.next('/api/v1/ai/tools/run', {lose: true})
    await confirmCard(asked)
    if (way === 'Cancel') await dismissCard(asked)
    else await holdSlot(times, second!)
    expect(stateOf(asked)).toMatchObject({state: 'done', cards: [{type: 'booking'}]})
    expect(runs('hold_slot')).toHaveLength(1)

    // Who wants both can have both.
    await holdSlot(times, second!)
    expect(choiceOf(times).get().confirmation).not.toBe(asked)
    sandbox.faults.next('/api/v1/ai/tools/run', {status: 500})
    await confirmCard(choiceOf(times).get().confirmation!)
    await dismissCard(choiceOf(times).get().confirmation!)
    expect(stateOf(choiceOf(times).get().confirmation!).state).toBe('dismissed')
  },
)

test('an order whose answer was lost is the same one when the assistant is asked for it again', async () => {
  const args = {product_id: 'thyme-honey', quantity: 1}
  const asked = (): Parameters<typeof confirmCard>[0] => ({
    type: 'confirmation',
    action: 'create_order',
    args,
    summary: {title: 'Honey'},
  })
  sandbox.faults.next('/api/v1/ai/tools/run', {lose: true})
  for (const card of [asked(), asked(), asked()]) await confirmCard(card)
  const [first, again, another] = runs('create_order').map(({requestKey}) => requestKey)
  expect([again === first, another === first]).toEqual([true, false])
})

test('an order that was made without an answer is found before it is made again', async () => {
  sandbox.faults.ignoresKeys = true
  const card: Parameters<typeof confirmCard>[0] = {
    type: 'confirmation',
    action: 'create_order',
    args: {product_id: 'thyme-honey', quantity: 1},
    summary: {title: 'Honey'},
  }
  // One that the buyer knows of is another one.
  await confirmCard({...card})
  const orders = sandbox.orders.length
  sandbox.faults.next('/api/v1/ai/tools/run', {status: 500})
  await confirmCard(card)
  // From here on the backend answers the same key with the same order.
  sandbox.faults.ignoresKeys = false
  sandbox.faults.next('/api/v1/ai/tools/run', {lose: true})
  await confirmCard(card)
  expect([stateOf(card).state, sandbox.orders.length]).toEqual(['failed', orders + 1])
  // The backend’s clock is known roughly.
  const made = sandbox.orders.reduce((one, other) =>
    one.createdAt > other.createdAt ? one : other,
  )
  made.createdAt = new Date(Date.parse(made.createdAt) - 10_000).toISOString()
  await confirmCard(card)
  expect([stateOf(card).state, sandbox.orders.length]).toEqual(['done', orders + 1])
  const again = {...card}
  await confirmCard(again)
  expect([stateOf(again).state, sandbox.orders.length]).toEqual(['done', orders + 2])
})

test('whoever has left the card hears what became of it', async () => {
  const card = await heldSlot()
  await confirmCard(card)
  expect(show).toHaveBeenCalledWith('Booked.', {type: 'success'})
})

test('a card that is sent away gives its time back, and does nothing any more', async () => {
  const card = await heldSlot()
  dismissCard(card)
  await confirmCard(card)
  expect(stateOf(card).state).toBe('dismissed')
  const id = String(card.args!.hold_id)
  await vi.waitFor(() =>
    expect(sandbox.requests.some(one => one.method === 'DELETE' && one.path.endsWith(id))).toBe(
      true,
    ),
  )
  expect(runs('create_booking')).toEqual([])
})

test('times that can’t be loaded can be asked for again', async () => {
  const card = service()
  sandbox.faults.next('/api/v1/ai/tools/run', {status: 500})
  await Promise.all([loadTimes(card), loadTimes(card)])
  expect(stateOf(card).state).toBe('failed')
  await loadTimes(card)
  expect(stateOf(card).state).toBe('done')
  expect(runs('get_availability')).toHaveLength(2)
})

test.each([
  ['who is to come, or to call, is told where', 'oud-lesson'],
  ['who names a price is told for what', 'portraits'],
  ['what is paid first is paid', 'pastry-class'],
])('%s: the form sees to it, with the time that was chosen', async (_, serviceId) => {
  Object.assign(sandbox.diary.service('portraits'), {price: null, quotes_enabled: true})
  openInFront.mockClear()
  const slot = {startsAt: '2099-01-01T10:00:00.000Z', endsAt: '', resourceIds: []}
  const times = {type: 'availability', serviceId, date: '2099-01-01'} as const
  // Whoever has gone on to something else stays there.
  await holdSlot(times, slot, () => false)
  expect(openInFront).not.toHaveBeenCalled()
  await holdSlot(times, slot)
  expect(openInFront).toHaveBeenCalledWith('BookService', {serviceId})
  const {result} = renderHook(() => useTypedBooking(serviceId))
  expect(result.current).toEqual({day: '2099-01-01', slot: slot.startsAt})
  expect(runs('hold_slot')).toEqual([])
})
