/*
 * Checks that the sheet about a person shows an existing follow even when the player card cannot
 * tell of it, and that an unfollow lasts. The sheet runs against a sandbox server whose answers
 * for player cards are spoiled by a fault, so the words must come from its other sources.
 */
import {act, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {GestureHandlerRootView} from 'react-native-gesture-handler'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {Outlet, Provider} from '@/components/Portal/Portal'
import {SafeAreaProvider} from '@/platform/safe-area'
import type {Fault} from '../../../../sandbox/controls/faults'
import {startSandbox} from '../../../../sandbox/server'

vi.mock('expo-image', () => ({Image: () => null}))

const sandbox = await startSandbox({port: 0})
// Set before the app's modules load. They are imported dynamically below because static imports
// would run ahead of this line.
globalThis.__MIRVAK_SETTINGS__ = {...sandbox.settings, APPLICATION_ID: 'com.mirvak.games'}
const persisted = await import('@/state/persisted')
const {App, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {friendMark, settleFriendMarks} = await import('@/state/voz/friends/marks')
const {PersonSheet} = await import('./PersonSheet')

const {amina, youssef} = sandbox.accounts
// A fault is set for many requests, so one left standing could reach into the next test.
afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

function Sheet() {
  useBackend()
  const target = {kind: 'person', did: youssef.did, name: 'Youssef', avatar: null} as const
  return <PersonSheet target={target} onClose={() => {}} />
}

async function openSheet(fault: Fault) {
  // Repeated so that a second request for the card does not get through whole.
  sandbox.faults.next(`*/sig/players/*`, {...fault, times: 99})
  await persisted.init()
  await persisted.write('session', {accounts: []})
  render(
    <GestureHandlerRootView>
      <App>
        <SafeAreaProvider>
          <Provider>
            <Sheet />
            <Outlet />
          </Provider>
        </SafeAreaProvider>
      </App>
    </GestureHandlerRootView>,
  )
  await signIn(amina)
  // This is also the check of the first two tests: it rejects if the words never appear.
  return screen.findByText(/^You follow/)
}

test.each<[string, Fault]>([
  ['has no card among the players', {status: 404}],
  ['has a card that tells nothing of it', {without: 'follow'}],
])('whoever is followed and %s is not followed again', async (_, fault) => {
  await openSheet(fault)
})

test('whoever is followed no longer stays so once the list of friends has told it', async () => {
  fireEvent.click(await openSheet({status: 404}))
  await waitFor(() => expect(friendMark(amina.did, youssef.did)).toMatchObject({you: false}))
  // The unfollow must have settled before the list is handed in.
  await waitFor(() => expect(friendMark(amina.did, youssef.did)?.pending).toBeUndefined())
  // An empty list, dated after the unfollow. The row must then still offer to follow; the space in
  // the pattern keeps "Following" from matching.
  act(() => settleFriendMarks(amina.did, {on: true, people: [], asked: Date.now() + 1}))
  await screen.findByText(/^Follow /)
})
