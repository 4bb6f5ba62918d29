import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const services = await import('./queries/services/services')
const {keptStreet} = await import('./street')

const {karim} = sandbox.accounts
const ID = 'surf-lesson'
const PORT = '12 rue du Port'
const store = sandbox.studio.openStore(karim.did)

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  store.address = undefined
})
afterAll(() => sandbox.close())

const open = async () =>
  (
    await openApp(karim, () => {
      useBackend()
      return {
        save: services.useUpdateServiceMutation().mutateAsync,
        archive: services.useArchiveServiceMutation().mutateAsync,
        restore: services.useRestoreServiceMutation().mutateAsync,
      }
    })
  ).now

test('the street of a service is told as it comes on sale, by whichever way', async () => {
  const {save, archive, restore} = await open()
  await save({id: ID, input: {status: 'draft'}, street: PORT})
  expect([store.address, keptStreet(ID)]).toEqual([undefined, PORT])
  await save({id: ID, input: {status: 'active'}})
  expect([store.address, keptStreet(ID)]).toEqual([PORT, ''])

  store.address = undefined
  await archive(ID)
  await save({id: ID, input: {}, street: PORT})
  expect(store.address).toBeUndefined()
  await restore(ID)
  expect([store.address, keptStreet(ID)]).toEqual([PORT, ''])
})

test('a street that gets no answer waits for the next save, and gives way to a newer one', async () => {
  const {save} = await open()
  sandbox.faults.next('*/commerce/store', {method: 'PUT', status: 500, times: 9})
  await save({id: ID, input: {status: 'active'}, street: PORT})
  expect([store.address, keptStreet(ID)]).toEqual([undefined, PORT])
  sandbox.faults.clear()
  store.address = 'Rue Souika 3'
  await save({id: ID, input: {}})
  expect([store.address, keptStreet(ID)]).toEqual(['Rue Souika 3', ''])
})
