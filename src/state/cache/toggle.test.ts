/*
 * Checks when a press is sent and in whose name. Each test has a subject of its own, because the
 * lines of presses are kept for the whole module and one that ends in an error is not removed.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {currentAccount} from '@/state/session/current-account'
import {toggle} from './toggle'

afterEach(() => {
  vi.restoreAllMocks()
  preview.appState.set('active')
})

test('a press is sent once it shows, or as soon as the app is left', async () => {
  // As in a phone's background: no frame comes any more.
  vi.spyOn(globalThis, 'requestAnimationFrame').mockReturnValue(1)
  const runMutation = vi.fn(async (_: string, isOn: boolean) => (isOn ? 'on' : 'off'))
  const press = (isOn: boolean) =>
    toggle('lamp', isOn, {initialState: 'off', runMutation, onSuccess: () => {}})
  const first = press(true)
  // Lets everything that is ready run, so a press that did not wait for a frame would have been
  // sent by now.
  await new Promise(resolve => setTimeout(resolve))
  expect(runMutation).not.toHaveBeenCalled()
  preview.appState.set('background')
  expect(await first).toBe('on')
  // The app is already in the background, so this press has no frame to wait for.
  expect(await press(false)).toBe('off')
})

test('a press that still waits when somebody else comes to the phone is not sent for them', async () => {
  // Keeps the first press under way for as long as the test wants, so the second has to wait
  // behind it.
  const end = Promise.withResolvers<boolean>()
  const runMutation = vi.fn(() => end.promise)
  const press = (isOn: boolean) =>
    toggle('lantern', isOn, {initialState: false, runMutation, onSuccess: () => {}})
  const presses = Promise.allSettled([press(true), press(false)])
  // The account may change only once the first press has gone out. Any earlier, that one would be
  // stopped as well and the count below would be 0.
  await vi.waitFor(() => expect(runMutation).toHaveBeenCalled())
  currentAccount.set({did: 'did:plc:b'} as ReturnType<typeof currentAccount.get>)
  end.reject(new Error('The account was changed'))
  expect((await presses).map(({status}) => status)).toEqual(['rejected', 'rejected'])
  expect(runMutation).toHaveBeenCalledTimes(1)
  currentAccount.set(undefined)
})
