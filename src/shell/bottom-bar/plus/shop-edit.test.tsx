/*
 * Runs the shop's edit page against a sandbox backend and checks that a new town brings its own
 * street, both in the fields and in the request that saves them. The sandbox must run and its
 * settings must be in place before the app's modules load.
 */
import {fireEvent, render, screen, waitFor} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {SafeAreaProvider} from '@/platform/safe-area'
import {startSandbox} from '../../../../sandbox/server'

/**
 * Port 0 lets the system pick a free port, so runs side by side don't collide.
 */
const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
vi.mock('expo-image', () => ({Image: () => null}))

/**
 * Imported dynamically because static imports are evaluated before any statement here, and so
 * before the settings are set.
 */
const persisted = await import('@/state/persisted')
const {App, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {ShopEditPage} = await import('./ShopEditPage')

afterEach(closeApp)
afterAll(() => sandbox.close())

function Page() {
  useBackend()
  const route = {name: 'shop', id: 'amina-pottery'} as const
  return <ShopEditPage route={route} isTop back={vi.fn()} push={vi.fn()} replace={vi.fn()} />
}

test('a shop that moves takes the street of its new town, and not that of the old one', async () => {
  preview.permissions.location = 'granted'
  // The place that the device reports. Its city and name are what both fields must show at the
  // end.
  preview.place = {
    latitude: 34.03,
    longitude: -5,
    city: 'Fès',
    isoCountryCode: 'ma',
    name: 'Rue Talaa 5',
  }
  await persisted.init()
  await persisted.write('session', {accounts: []})
  render(
    <App>
      <SafeAreaProvider>
        <Page />
      </SafeAreaProvider>
    </App>,
  )
  await signIn(sandbox.accounts.amina)
  const find = (id: string) => screen.findByTestId<HTMLInputElement>(id, {}, {timeout: 5000})
  const town = await find('shopTown')
  const street = await find('shopStreet')
  fireEvent.change(street, {target: {value: 'Rue Souika 3'}})
  fireEvent.change(town, {target: {value: '12 rue oued ziz'}})
  fireEvent.click(await screen.findByText('Rue Oued Ziz 12', {}, {timeout: 3000}))
  // The chosen suggestion has replaced "Rue Souika 3", which was typed by hand.
  expect(street.value).toBe('Rue Oued Ziz 12, Agdal')
  fireEvent.click(await find('townHere'))
  await waitFor(() => expect([town.value, street.value]).toEqual(['Fès', 'Rue Talaa 5']))

  fireEvent.click(await find('shopSave'))
  await waitFor(() => {
    // Until the request arrives this is undefined, the match fails, and `waitFor` tries again.
    const saved = sandbox.requests.find(one => one.method === 'PUT' && /store$/.test(one.path))
    expect(saved?.body).toMatchObject({city: 'Fès', address: 'Rue Talaa 5'})
  })
})
