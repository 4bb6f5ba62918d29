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

test('a gift whose answer was lost is told as given and paid once, and too few coins are told apart', async () => {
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
  const own = {streamId: show.id, giftId, quantity: 3, price: 3 * coinCost}

  // The answer is lost: the wallet tells that it was given.
  const first = {...own, seen: coins}
  sandbox.faults.next('*/gifts/send', {lose: true})
  await app.now.give(first)
  expect(given()).toBe(1)
  await app.find(({wallet}) => wallet?.coins === coins - 3 * coinCost)

  // The wallet can't be read, either: a second press in the same sheet means the same gift.
  const second = {...own, seen: coins - 3 * coinCost}
  sandbox.faults.next('*/gifts/send', {lose: true})
  sandbox.faults.next('*/gifts/wallet', {status: 500, times: 9})
  await expect(app.now.give(second)).rejects.toThrow()
  sandbox.faults.clear()
  await app.now.give(second)
  expect(given()).toBe(2)

  // The same again, in a sheet that was opened later, is another one.
  await app.now.give({...own, seen: coins - 6 * coinCost})
  expect(given()).toBe(3)

  // The balance can't be read anew. The next gift never arrives, and is not taken for this one.
  const left = coins - 9 * coinCost
  const rose = {...own, quantity: 1, price: coinCost}
  await app.find(({wallet}) => wallet?.coins === left)
  sandbox.faults.next('*/gifts/wallet', {status: 500, times: 99})
  await app.now.give({...rose, seen: left})
  await app.find(({wallet}) => wallet?.coins === left - coinCost)
  sandbox.faults.clear()
  sandbox.faults.next('*/gifts/send', {drop: true, times: 9})
  await expect(app.now.give({...rose, seen: app.now.wallet?.coins})).rejects.toThrow()
  sandbox.faults.clear()
  expect(given()).toBe(4)

  const camels = {streamId: show.id, giftId: 'camel', quantity: 1, price: 9999}
  await expect(app.now.give(camels)).rejects.toMatchObject({status: 402, code: 'NOT_ENOUGH_COINS'})
  expect(given()).toBe(4)
})
