/*
 * Drives the desktop search field against a sandbox server and checks when its offers come and go.
 * Navigation is replaced by a spy, so a sent search shows up as a push. One sandbox serves the
 * whole run, while the app is closed after each test.
 */
import {cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

vi.mock('expo-image', () => ({Image: () => null}))
vi.mock('expo-linear-gradient', () => ({LinearGradient: () => null}))
const push = vi.fn()
vi.mock('@/state/shell/navigation/deduped', () => ({useNavigationDeduped: () => ({push})}))

const sandbox = await startSandbox({port: 0})
// Must be set before the app's modules are loaded. Static imports would be evaluated ahead of this
// line, so the two below are awaited dynamically.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {App, closeApp, signIn} = await import('@/state/queries/testing')
const {DesktopSearch} = await import('./DesktopSearch')

const {amina, salma} = sandbox.accounts

afterEach(() => {
  cleanup()
  closeApp()
})
afterAll(() => sandbox.close())

test('people show below the field while one types, until the words are sent or cleared', async () => {
  render(
    <App>
      <DesktopSearch />
    </App>,
  )
  await signIn(amina)
  const field = screen.getByLabelText('Search')
  const type = (value: string) => fireEvent.change(field, {target: {value}})
  const send = () => fireEvent.keyDown(field, {key: 'Enter'})
  const offer = () => screen.queryByLabelText('Search for “salma”')
  // Nothing is typed yet, so Enter must not navigate.
  send()
  expect(push).not.toHaveBeenCalled()
  type('salma')
  await screen.findByTestId(`searchAutoCompleteResult-${salma.handle}`)
  expect(offer()).toBeTruthy()
  fireEvent.click(screen.getByLabelText('Clear the search'))
  await waitFor(() => expect(offer()).toBeNull())
  // Typed afresh, so that sending is seen to take away an offer that was really there.
  type('salma')
  await waitFor(() => expect(offer()).toBeTruthy())
  send()
  expect(push).toHaveBeenCalledExactlyOnceWith('Search', {q: 'salma'})
  await waitFor(() => expect(offer()).toBeNull())
})
