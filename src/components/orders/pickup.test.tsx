import {cleanup, render, screen} from '@testing-library/react'
import {afterAll, afterEach, test} from 'vitest'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {preview} from '@/platform/preview'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const persisted = await import('@/state/persisted')
const {App, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {usePickup} = await import('./PickupPlaces')

afterEach(() => {
  cleanup()
  closeApp()
})
afterAll(() => sandbox.close())

const {did: sellerDid, handle: sellerHandle} = sandbox.accounts.darnaji
const meal = {sellerDid, sellerHandle} as CommerceOrder
const STREET = {latitude: 0, longitude: 0, street: 'Rue Souika 3', city: 'Rabat'}

function Page() {
  useBackend()
  return usePickup(sellerDid, meal).words
}

test.each([
  ['its address', 'Rue des Consuls 9, Rabat', STREET, 'Rue des Consuls 9, Rabat'],
  ['the words of its point', '', STREET, 'Rue Souika 3, Rabat'],
  ['nothing but a point', '', undefined, 'Its place is on the map'],
])('a meal is fetched where the kitchen is, not at its owner’s shop: %s', async (...row) => {
  const [, address, place, words] = row
  sandbox.kitchens.of(sellerDid)!.address = address
  preview.place = place
  await persisted.init()
  await persisted.write('session', {accounts: []})
  render(
    <App>
      <Page />
    </App>,
  )
  await signIn(sandbox.accounts.amina)
  await screen.findByText(words)
})
