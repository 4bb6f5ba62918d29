import {createHash} from 'node:crypto'
import {expect, test, vi} from 'vitest'
import {getCurrentState, onAppStateChange} from './app-state'
import {onBackButton} from './back-button'
import {getAddress, requestLocationPermission} from './location'
import {preview} from './preview'
import {randomUUID} from './random'
import {settleWithin} from './settle'
import {createSha256, sha256, toHex} from './sha256'

test('the digest is SHA-256, whole or in pieces, at every length around a block', () => {
  for (const length of [0, 1, 55, 56, 63, 64, 65, 119, 120, 1000]) {
    const bytes = Uint8Array.from({length}, (_, i) => (i * 7) % 256)
    const expected = createHash('sha256').update(bytes).digest('hex')
    expect(toHex(sha256(bytes))).toBe(expected)
    const pieces = createSha256()
    pieces.update(bytes.subarray(0, length / 3))
    pieces.update(bytes.subarray(length / 3))
    expect(toHex(pieces.digest())).toBe(expected)
  }
})

test('ids are UUIDs of version 4', () => {
  expect(randomUUID()).toMatch(
    /^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/,
  )
})

test('a promise that fails or hangs gives the fallback', async () => {
  const never = new Promise(() => {})
  expect(await settleWithin(50, Promise.resolve('value'), 'fallback')).toBe('value')
  expect(await settleWithin(50, Promise.reject(new Error()), 'fallback')).toBe('fallback')
  expect(await settleWithin(5, never, 'fallback')).toBe('fallback')
})

test('Escape is the back button: the newest listener is asked first, until one takes the press', () => {
  const asked: string[] = []
  const press = () => document.dispatchEvent(new KeyboardEvent('keydown', {key: 'Escape'}))
  const stopScreen = onBackButton(() => !asked.push('screen'))
  const stopDialog = onBackButton(() => !!asked.push('dialog'))
  press()
  expect(asked).toEqual(['dialog'])
  stopDialog()
  press()
  expect(asked).toEqual(['dialog', 'screen'])
  stopScreen()
  expect(preview.back()).toBe(false)
})

test('a hidden page is an app in the background', () => {
  const heard = vi.fn()
  const subscription = onAppStateChange(heard)
  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  document.dispatchEvent(new Event('visibilitychange'))
  expect(getCurrentState()).toBe('background')
  hidden.mockReturnValue(false)
  document.dispatchEvent(new Event('visibilitychange'))
  subscription.remove()
  preview.appState.set('inactive')
  expect(heard.mock.calls).toEqual([['background'], ['active']])
})

test('the system asks for a permission once and remembers the answer', async () => {
  preview.answers.location = 'denied'
  const denied = {status: 'denied', granted: false, canAskAgain: false}
  expect(await requestLocationPermission()).toMatchObject(denied)
  preview.answers.location = 'granted'
  expect(await requestLocationPermission()).toMatchObject(denied)
})

test('a point has a street of its own, in the letters of the phone, and not that where the phone is', async () => {
  const street = 'Rue Souika زنقة السويقة'
  const properties = {street, city: 'Rabat ⵔⴱⴰⵟ الرباط', countrycode: 'MA'}
  vi.stubGlobal('fetch', async () => Response.json({features: [{properties}]}))
  preview.place = {latitude: 34, longitude: -6.8, street: 'Rue Oued Ziz'}
  const language = vi.spyOn(navigator, 'language', 'get')
  for (const [letters, ...words] of [
    ['fr-MA', 'Rue Souika', 'Rabat'],
    ['ar', 'زنقة السويقة', 'الرباط'],
  ]) {
    language.mockReturnValue(letters!)
    const found = await getAddress({latitude: 34.02, longitude: -6.8}, 'maps')
    expect([found?.street, found?.city]).toEqual(words)
  }
  expect(await getAddress(preview.place, 'maps')).toMatchObject({street: 'Rue Oued Ziz'})
  vi.unstubAllGlobals()
})
