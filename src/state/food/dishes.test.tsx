import {afterAll, afterEach, expect, test} from 'vitest'
import type {SentenceAction} from '@/lib/actions/action'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('../queries/testing')
const {useEatDishes, useEatProposals, useRetryDishes} = await import('./dishes')

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

const hungry = (
  what?: string,
  lat: number | undefined = 34.0201,
  lng?: number,
): SentenceAction => ({
  key: 'eat',
  editing: null,
  inTab: true,
  slots: {
    from: {value: {name: 'Home', lat, lng}, weak: false},
    ...(what && {what: {value: what, weak: false}}),
  },
})
const open = (use: () => unknown) =>
  openApp(sandbox.accounts.amina, () => {
    useBackend()
    return use() as {
      dishes: ReturnType<typeof useEatDishes>
      again: ReturnType<typeof useEatDishes>
    }
  })

test('dishes are found where the phone stands, and looked up once for the grid and the proposals', async () => {
  const app = await open(() => ({
    dishes: useEatDishes(hungry(undefined, 34.0201, -6.8299)),
    again: useEatProposals(hungry('shrimps', 34.02012, -6.8299)),
  }))
  const {dishes, again} = await app.find(now => now.dishes.dishes && now.again.dishes && now)
  const sellers = dishes.dishes!.slice(0, 4).map(({store}) => store.sellerDid)
  expect(new Set(sellers).size).toBe(4)
  expect(again.dishes!.every(({item}) => /shrimps/i.test(item.title + item.description))).toBe(true)
  const asked = sandbox.requests.map(({path}) => path).filter(path => path.includes('/food/'))
  expect(new Set(asked).size).toBe(asked.length)
  // Whoever compares the answers draws nothing anew.
  const before = app.now
  app.redraw()
  expect(app.now.dishes).toBe(before.dishes)
})

test('for a later hour only dishes of kitchens are offered that take orders ahead', async () => {
  const later = hungry(undefined, 34.0201, -6.8299)
  later.slots.at = {value: {iso: new Date(Date.now() + 86_400_000).toISOString()}, weak: false}
  const app = await open(() => ({dishes: useEatDishes(later)}))
  const {dishes} = await app.find(now => now.dishes.dishes && now.dishes)
  expect([...new Set(dishes!.map(({store}) => store.handle))]).toEqual(['darnaji'])
})

test('without a whole position nothing is looked for, and what failed can be asked for again', async () => {
  sandbox.faults.next('*/food/near', {status: 500, times: 9})
  const app = await open(() => ({
    dishes: useEatDishes(hungry()),
    again: useEatDishes(hungry(undefined, 33.99, -6.85)),
    retry: useRetryDishes(),
  }))
  expect(app.now.dishes).toEqual({phase: 'missing'})
  const failed = await app.find(({again}) => again.phase === 'none' && again)
  expect(failed).toEqual({phase: 'none', kitchens: 0, failed: true})
  sandbox.faults.clear()
  await (app.now as unknown as {retry: () => Promise<unknown>}).retry()
  await app.find(({again}) => again.phase === 'found')
})
