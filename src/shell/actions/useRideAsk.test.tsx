/*
 * Runs useRideAsk against a sandbox server to see what happens when another person signs in while
 * an ask is under way. The sentence and the place lookup are replaced, so a test decides when the
 * address arrives, while requests really reach the sandbox. One test changes the account before
 * the address is known, the other while the request itself is held. The server has to run and its
 * settings have to be on globalThis before the app's modules are imported.
 */
import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import type {SentenceAction} from '@/lib/actions/action'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

/**
 * vi.mock is lifted above the other statements, so the function its factory hands out has to be
 * hoisted too.
 */
const placeOf = vi.hoisted(() => vi.fn())
vi.mock('@/lib/actions/ride-point', () => ({placeOf}))
const at = {id: 'bab', name: 'Bab Mansour', kind: 'place', lat: 33.89, lng: -5.56}
const sentence = {
  key: 'ride',
  slots: {from: {value: at}, where: {value: at}},
  editing: null,
  inTab: false,
} as unknown as SentenceAction
vi.mock('@/state/actions/sentence/sentence-now', () => ({sentenceNow: () => sentence}))

/**
 * Imported only here: a static import would be evaluated before the settings above exist.
 */
const {closeApp, openApp, signIn, useBackend} = await import('@/state/queries/testing')
const {useRideAsk} = await import('./useRideAsk')
const {toasts} = await import('@/state/shell/toasts')

afterEach(closeApp)
afterAll(() => sandbox.close())

test('no ride is asked for in the name of somebody who came while the phone looked for the address', async () => {
  const {amina, karim} = sandbox.accounts
  const address = Promise.withResolvers<object>()
  placeOf.mockReturnValue(address.promise)
  const app = await openApp(amina, () => {
    useBackend()
    return useRideAsk(sentence)
  })
  act(() => app.now.ask())
  await app.find(({isAsking}) => isAsking)
  await act(() => signIn(karim))
  address.resolve({label: at.name, lat: at.lat, lng: at.lng})
  await app.find(({isAsking}) => !isAsking)
  const asked = sandbox.requests.filter(({path}) => path.endsWith('/rides/requests'))
  expect(asked).toEqual([])
})

test('whoever comes while an ask is under way hears nothing of it, though they ride themselves', async () => {
  const {amina, karim} = sandbox.accounts
  const place = {label: at.name, lat: at.lat, lng: at.lng}
  placeOf.mockResolvedValue(place)
  sandbox.road.ask(karim.did, {
    pickup: {label: 'Rabat', lat: 34.02, lng: -6.83},
    drop: place,
  })
  const app = await openApp(amina, () => {
    useBackend()
    return useRideAsk(sentence)
  })
  // The request has arrived but stays unanswered until letGo, so the account changes in between.
  const held = sandbox.faults.hold('*/rides/requests')
  act(() => app.now.ask())
  await held.arrived
  await act(() => signIn(karim))
  held.letGo()
  await app.find(({isAsking}) => !isAsking)
  expect(toasts.get()).toEqual([])
})
