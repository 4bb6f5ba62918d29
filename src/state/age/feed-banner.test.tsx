/*
 * Runs the feed banner's hook in an app that talks to a local sandbox server, with the age state
 * replaced by a mock. It checks which states hide the banner, and that closing it outlasts a
 * restart of the app.
 */
import {waitFor} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
// The settings must stand before the app's modules load, which is why those are imported
// dynamically below.
globalThis.__MIRVAK_SETTINGS__ = {...sandbox.settings, APPLICATION_ID: 'com.mirvak.games'}

const age = await import('@/state/age/age-assurance')
const {AgeAssuranceAccess: Access, AgeAssuranceStatus: Status} = await import('@/lib/age/policy')
const {closeApp, openApp} = await import('@/state/queries/testing')
const {useInternalState} = await import('./feed-banner')

type State = ReturnType<typeof age.useAgeAssurance>['state']
const safe: State = {status: Status.Unknown, access: Access.Safe}
let state = safe
vi.spyOn(age, 'useAgeAssurance').mockImplementation(() => ({
  Access,
  state,
  flags: {adultContentDisabled: true},
}))

afterEach(closeApp)
afterAll(() => sandbox.close())

test('the banner shows until there is nothing to say, or until it is sent away for good', async () => {
  const open = () => openApp(sandbox.accounts.amina, useInternalState)
  const app = await open()
  const visible = (next: State) => {
    // The mock reads `state` when the hook runs, so the change shows only after a redraw.
    state = next
    app.redraw()
    return app.now.visible
  }
  expect(visible({...safe, access: Access.Full})).toBe(false)
  expect(visible({...safe, lastInitiatedAt: '2026-12-01T00:00:00Z'})).toBe(false)
  expect(visible({...safe, error: 'config'})).toBe(false)
  expect(visible(safe)).toBe(true)

  app.now.close()
  await app.find(now => !now.visible)
  // The app may close only once the save has reached the sandbox, since the next opening depends
  // on it.
  await waitFor(() =>
    expect(sandbox.requests.some(({path}) => path.endsWith('putPreferences'))).toBe(true),
  )
  closeApp()
  const later = await open()
  await later.find(now => !now.visible)
})
