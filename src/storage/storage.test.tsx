/*
 * Checks the small-value storage on its own and through its React hook. The first two tests use
 * Storage objects directly, opening a second one under the same id to see what was really written.
 * The last renders two views of one key and compares them with the developer mode that code
 * outside views sees.
 */
import {act, render, screen} from '@testing-library/react'
import {Text} from 'react-native'
import {expect, test, vi} from 'vitest'
import {isDevMode, useDevMode} from './dev-mode'
import {account, device, Storage, useStorage} from './index'

test('values of one phone, of its accounts and of single features never meet', () => {
  const game = new Storage({id: 'game'})
  const other = new Storage({id: 'other'})
  device.set(['x'], 1)
  account.set(['pwi', 'x'], 2)
  account.set(['did:plc:a', 'x'], {deep: [3]})
  game.set(['x'], 4)
  expect([device.get(['x']), account.get(['pwi', 'x']), account.get(['did:plc:a', 'x'])]).toEqual([
    1,
    2,
    {deep: [3]},
  ])
  expect([game.get(['x']), other.get(['x'])]).toEqual([4, undefined])

  device.removeAll()
  account.set(['pwi', 'x'], undefined)
  expect([device.get(['x']), account.get(['pwi', 'x']), game.get(['x'])]).toEqual([
    undefined,
    undefined,
    4,
  ])
})

test('a value that cannot be read is unset; what a full phone can not write holds until the app ends', () => {
  // Written past the class, under the id, a slash and the path. A lone brace is not valid JSON, so
  // decoding fails and gives undefined.
  localStorage.setItem('game/broken', '{')
  expect(new Storage({id: 'game'}).get(['broken'])).toBeUndefined()
  // Goes through globalThis because the imported class hides the browser's Storage. Only the first
  // write throws; the later ones reach the real method.
  vi.spyOn(globalThis.Storage.prototype, 'setItem').mockImplementationOnce(() => {
    throw new Error('full')
  })
  const store = new Storage({id: 'full'})
  store.set(['x'], 1)
  // The first object answers 1 from its unwritten values, while a new one under the same id sees
  // only what was stored, which is nothing.
  expect([store.get(['x']), new Storage({id: 'full'}).get(['x'])]).toEqual([1, undefined])
  store.set(['x'], 2)
  expect([store.get(['x']), new Storage({id: 'full'}).get(['x'])]).toEqual([2, 2])
  store.remove(['x'])
  expect(store.get(['x'])).toBeUndefined()
})

let setDevMode: (on: boolean) => void

function Switch() {
  const [on, set] = useDevMode()
  const [raw] = useStorage(device, ['devMode'])
  setDevMode = set
  return <Text>{`${on} ${raw}`}</Text>
}

test('every view of a key follows it; code outside views follows developer mode at the next start', () => {
  // This first call fixes the answer for as long as the module lives, so it has to come before the
  // switch is turned.
  const before = isDevMode()
  render([<Switch key={1} />, <Switch key={2} />])
  expect(screen.getAllByText('false undefined')).toHaveLength(2)
  act(() => setDevMode(true))
  expect(screen.getAllByText('true true')).toHaveLength(2)
  expect([before, isDevMode()]).toEqual([false, false])
})
