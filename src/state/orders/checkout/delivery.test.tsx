import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, signIn, useBackend} = await import('@/state/queries/testing')
const {account} = await import('@/storage')
const {forgetTypedAddress, useDelivery} = await import('./delivery')

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  account.removeAll()
})
afterAll(() => sandbox.close())

test('an address that was typed is there when the app starts anew, and gone once an order has taken it', async () => {
  const {did} = sandbox.accounts.samir
  const kept = [did, 'typed-address']
  account.set(kept, {draft: {line1: 'Rue Souika 5'}, picked: null})
  const app = await openApp(sandbox.accounts.samir, () => {
    useBackend()
    return useDelivery('address')
  })
  await app.find(({address}) => address.line1 === 'Rue Souika 5')
  forgetTypedAddress()
  expect(account.get(kept)).toBeUndefined()
})

test('whoever takes the phone while an address is being kept orders nothing of its writer', async () => {
  const {samir, lea} = sandbox.accounts
  const app = await openApp(samir, () => {
    useBackend()
    return useDelivery('address')
  })
  await app.find(({isLoading}) => !isLoading)
  const place = {name: 'Samir', line1: 'Rue Souika 5', city: 'Rabat', country: 'MA'}
  act(() => {
    app.now.typeNew()
    app.now.change({...place, phone: '0612345678'})
    app.now.setSaves(true)
  })
  expect(await app.now.save()).toBe(true)
  act(() => app.now.change({line1: 'Rue Souika 7'}))
  act(() => app.now.setSaves(true))
  const held = sandbox.faults.hold('*/addresses', {method: 'POST'})
  const saving = app.now.save()
  await held.arrived
  await signIn(lea)
  held.letGo()
  expect(await saving).toBe(false)
})

test('an address is not kept as the default while nobody knows which ones there are', async () => {
  sandbox.faults.next('*/addresses', {status: 500, method: 'GET', times: 99})
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return useDelivery('address')
  })
  const retry = await app.find(now => now.retry)
  act(() => app.now.setSaves(true))
  expect(app.now.saves).toBe(false)
  sandbox.faults.clear()
  retry()
  await app.find(({saved, retry}) => saved && !retry)
})

test('an address that is corrected after its answer was lost is kept once, and the order goes there', async () => {
  const app = await openApp(sandbox.accounts.salma, () => {
    useBackend()
    return useDelivery('address')
  })
  await app.find(({isLoading, addresses}) => !isLoading && !addresses.length)
  const place = {name: 'Salma', city: 'Rabat', country: 'MA', phone: '0612345678'}
  act(() => app.now.change({...place, line1: 'Rue Suika 5'}))
  const sending = sandbox.faults.hold('*/addresses', {method: 'POST', lose: true})
  const saving = app.now.save()
  await sending.arrived
  sandbox.faults.next('*/addresses', {method: 'GET', drop: true, times: 99})
  sending.letGo()
  await saving
  sandbox.faults.clear()
  app.now.retry?.()
  await app.find(({addresses}) => addresses.length === 1)
  expect(app.now.address).toMatchObject({...place, line1: 'Rue Suika 5'})

  act(() => app.now.change({line1: 'Rue Souika 5'}))
  await app.now.save()
  const {saved, addresses} = await app.find(now => now.saved && now)
  expect(saved).toMatchObject({...place, line1: 'Rue Souika 5', isDefault: true})
  expect(addresses).toHaveLength(1)
})

test('a file is bought in the name of its buyer, whoever their parcels go to', async () => {
  const app = await openApp(sandbox.accounts.karim, () => {
    useBackend()
    return {sent: useDelivery('address'), file: useDelivery('name')}
  })
  await app.find(({sent}) => !sent.isLoading)
  act(() => {
    app.now.sent.typeNew()
    app.now.sent.change({name: 'Fatima', line1: 'Rue Souika 5', city: 'Rabat', country: 'MA'})
    app.now.sent.change({phone: '0612345678'})
    app.now.sent.setSaves(true)
  })
  await app.now.sent.save()
  const {file} = await app.find(now => now.file.saved?.name === 'Fatima' && now)
  expect(file.told.name).toMatch(/^Karim/)
})
