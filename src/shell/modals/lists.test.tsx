import {render, screen, waitFor} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {SafeAreaProvider} from '@/platform/safe-area'
import {startSandbox} from '../../../sandbox/server'

vi.mock('expo-image', () => ({Image: () => null}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const persisted = await import('@/state/persisted')
const {App, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {Component} = await import('./UserAddRemoveLists')

const {amina, lea} = sandbox.accounts
afterEach(closeApp)
afterAll(() => sandbox.close())

function Page() {
  useBackend()
  return <Component subject={lea.did} handle={lea.handle} displayName="Léa" />
}

test('where the lists come after the memberships, somebody can be added to them', async () => {
  sandbox.faults.next('*getLists', {delayMs: 800})
  await persisted.init()
  await persisted.write('session', {accounts: []})
  render(
    <App>
      <SafeAreaProvider>
        <Page />
      </SafeAreaProvider>
    </App>,
  )
  await signIn(amina)
  await waitFor(
    () => expect(screen.getAllByRole('button', {name: /^(Add|Remove)$/})).not.toEqual([]),
    {
      timeout: 4000,
    },
  )
})
