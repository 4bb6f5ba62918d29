import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useGiftCatalogQuery, useSendGiftMutation} = await import('./gifts')
const {useWalletQuery} = await import('./wallet')

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

test('a gift whose answer was lost is paid once, and too few coins are told apart', async () => {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return {
      wallet: useWalletQuery().data,
      gifts: useGiftCatalogQuery().data,
      give: useSendGiftMutation().mutateAsync,
    }
  })
  const {coins} = await app.find(({wallet}) => wallet)
  const gifts = await app.find(({gifts}) => gifts)
  const {id: giftId, coinCost} = gifts.find(({id}) => id === 'rose')!
  const show = sandbox.shows.get('stream-khadija')
  const given = () => show.lines.filter(({did}) => did === sandbox.accounts.amina.did).length
  const roses = {streamId: show.id, giftId, quantity: 3}

  sandbox.faults.next('*/gifts/send', {lose: true})
  await expect(app.now.give(roses)).rejects.toThrow()
  expect(given()).toBe(1)
  await app.now.give(roses)
  expect(given()).toBe(1)
  await app.find(({wallet}) => wallet?.coins === coins - 3 * coinCost)

  // The same again is another gift.
  await app.now.give(roses)
  expect(given()).toBe(2)

  const camels = {streamId: show.id, giftId: 'camel', quantity: 1}
  await expect(app.now.give(camels)).rejects.toMatchObject({status: 402, code: 'NOT_ENOUGH_COINS'})
  expect(given()).toBe(2)
})
