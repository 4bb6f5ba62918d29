import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useShopFollowMutation, useShopsOfQuery} = await import('./shops')

const {amina, karim} = sandbox.accounts
const FOLLOW = '/api/v1/shops/*/follow'

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

function useShop() {
  useBackend()
  const [shop] = useShopsOfQuery(amina.did).data ?? []
  const {mutateAsync: follow} = useShopFollowMutation(amina.did)
  return {shop, follow: (on: boolean) => follow({id: shop!.id, on})}
}

test('a follow shows at once, and goes back when it is refused', async () => {
  const app = await openApp(karim, useShop)
  const {following: was, followers} = await app.find(now => now.shop)
  const step = was ? -1 : 1

  const held = sandbox.faults.hold(FOLLOW, {status: 500})
  const refused = app.now.follow(!was).catch(() => 'refused')
  await app.find(({shop}) => shop?.following === !was && shop.followers === followers + step)
  held.letGo()
  expect(await refused).toBe('refused')
  await app.find(({shop}) => shop?.following === was && shop.followers === followers)

  await app.now.follow(!was)
  await app.find(({shop}) => shop?.following === !was && shop.followers === followers + step)
})

test('quick presses arrive in their order, and the last one stays on show', async () => {
  const app = await openApp(karim, useShop)
  const {following: was, followers} = await app.find(now => now.shop)
  const first = sandbox.faults.hold(FOLLOW)
  const presses = [app.now.follow(!was), app.now.follow(was)]
  await first.arrived
  const sent = () => sandbox.requests.filter(({path}) => path.endsWith('/follow')).length
  const before = sent()
  await app.find(({shop}) => shop?.following === was)
  expect(sent()).toBe(before)
  first.letGo()
  await Promise.all(presses)
  await app.find(({shop}) => shop?.following === was && shop.followers === followers)
})

test('a refused second press leaves what the first has done', async () => {
  const app = await openApp(karim, useShop)
  const {following: was} = await app.find(now => now.shop)
  const first = sandbox.faults.hold(FOLLOW)
  const presses = [app.now.follow(!was), app.now.follow(was).catch(() => {})]
  await first.arrived
  sandbox.faults.next(FOLLOW, {status: 500})
  first.letGo()
  await Promise.all(presses)
  await app.find(({shop}) => shop?.following === !was)
})
