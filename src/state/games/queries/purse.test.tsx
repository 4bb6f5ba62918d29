/*
 * Drives the purse hooks against a sandbox backend whose answers can be lost, cut short or
 * replaced, and looks at the outcome through usePurse, whose cache the mutations write to or have
 * read anew. Each test waits for a first purse before it changes anything. One sandbox serves the
 * whole file, so sums are counted from the balance just read and not from a fixed one.
 */
import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = {...sandbox.settings, APPLICATION_ID: 'com.mirvak.games'}
const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useBuyLook, useClaimDaily, useEquipLook, useExchangeCoins, usePurse} = await import(
  './purse'
)

const {amina} = sandbox.accounts
afterEach(closeApp)
afterAll(() => sandbox.close())

test('what was bought is told as bought, though its answer got lost', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    return {purse: usePurse().data, chips: useExchangeCoins(), look: useBuyLook()}
  })
  const {chips} = await app.find(({purse}) => purse)
  sandbox.faults.next('/api/v1/games/purse/exchange', {lose: true})
  await act(() => app.now.chips.mutateAsync({coins: 100}))
  // 100 coins make 1000 chips. Were the repeat after the lost answer paid as well, the balance
  // would end at chips + 2000.
  await app.find(({purse}) => purse?.chips === chips + 1000)

  // The second press of the same pack is a purchase of its own.
  await act(() => app.now.chips.mutateAsync({coins: 100}))
  await app.find(({purse}) => purse?.chips === chips + 2000)

  // A backend that heeds no key refuses a second try.
  sandbox.faults.ignoresKeys = true
  sandbox.faults.next('/api/v1/games/purse/buy', {lose: true})
  // buyLook catches the failure, reads the purse and takes the look in owned as proof of the
  // purchase, so this resolves instead of throwing.
  await act(() => app.now.look.mutateAsync({item: 'felt.royal', currency: 'chips'}))
  await app.find(({purse}) => purse?.owned?.includes('felt.royal'))
})

test('a success without a purse is one, and the purse is read anew', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    return {purse: usePurse().data, chips: useExchangeCoins(), look: useEquipLook()}
  })
  const {chips} = await app.find(({purse}) => purse)
  // 10 coins make 100 chips, so the rounds end at chips + 100 and chips + 200. With no purse in
  // the answer, only a new read can show that.
  for (const bought of [100, 200]) {
    sandbox.faults.next('/api/v1/games/purse/exchange', {without: 'purse'})
    await act(() => app.now.chips.mutateAsync({coins: 10}))
    await app.find(({purse}) => purse?.chips === chips + bought)
  }
  sandbox.chips.chestOf(amina.did).owned.push('back.royal')
  sandbox.faults.next('/api/v1/games/purse/equip', {without: 'purse'})
  await act(() => app.now.look.mutateAsync({slot: 'cardBack', item: 'back.royal'}))
  await app.find(({purse}) => purse?.equipped?.cardBack === 'back.royal')
})

test('what an answer leaves out of the purse stays in it', async () => {
  sandbox.chips.chestOf(amina.did).owned.push('frame.gold')
  const app = await openApp(amina, () => {
    useBackend()
    return {purse: usePurse().data, look: useEquipLook()}
  })
  await app.find(({purse}) => purse?.owned?.includes('frame.gold'))
  // putPurse fills gaps with ??, so the null here keeps the owned list that was read before, while
  // equipped is taken from the answer.
  const purse = {...sandbox.chips.view(amina.did), equipped: {frame: 'frame.gold'}, owned: null}
  sandbox.faults.next('/api/v1/games/purse/equip', {body: {success: true, data: {purse}}})
  await act(() => app.now.look.mutateAsync({slot: 'frame', item: 'frame.gold'}))
  const now = await app.find(now => now.purse?.equipped?.frame === 'frame.gold' && now.purse)
  expect(now.owned).toContain('frame.gold')
})

test('a gift that was taken is not offered again, though the answer tells nothing of it', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    return {purse: usePurse().data, gift: useClaimDaily()}
  })
  await app.find(({purse}) => purse?.daily?.ready)
  sandbox.faults.next('/api/v1/games/purse/daily', {without: 'daily'})
  act(() => app.now.gift.mutate())
  // The claim's onSuccess waits for the new read when daily is missing, and isSuccess comes after
  // it, so the purse seen here already has the next gift's time.
  const {purse} = await app.find(now => now.gift.isSuccess && now)
  expect(purse?.daily).toMatchObject({ready: false, nextAt: expect.any(Number)})
})
