import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {write} = await import('@/state/persisted')
const {useProjectsQuery} = await import('@/state/business/queries/projects')
const {useIsSeller, useOwnStoreQuery, useRememberedSeller} = await import('./seller')

afterEach(async () => {
  closeApp()
  await write('sellerOnboarding', undefined)
})
afterAll(() => sandbox.close())

test('who has sold by a post alone sells on every phone', async () => {
  const app = await openApp(sandbox.accounts.leila, () => {
    useBackend()
    useRememberedSeller()
    return useIsSeller()
  })
  expect(app.now).toBe(false)
  sandbox.faults.next('*/commerce/store/*', {body: {success: true, data: {productCount: 1}}})
  await app.find(isSeller => isSeller)
})

test('who opens a shop sells, also where its store belongs to the project, and pages that are open hear of it', async () => {
  const {leila} = sandbox.accounts
  const app = await openApp(leila, () => {
    useBackend()
    useRememberedSeller()
    return {isSeller: useIsSeller(), projects: useProjectsQuery(), store: useOwnStoreQuery()}
  })
  await app.find(({projects, store}) => projects.data && store.data)
  expect(app.now.isSeller).toBe(false)
  const project = sandbox.studio.add({
    owner: leila.did,
    title: 'Ten books',
    capabilities: ['commerce'],
  })
  sandbox.studio.openStore(leila.did, project)
  sandbox.faults.next('*/commerce/store/*', {body: {success: true, data: {}}, times: 9})
  void app.now.projects.refetch()
  void app.now.store.refetch()
  await app.find(({isSeller}) => isSeller)
  expect(app.now.store.data?.storeName).toBeFalsy()
})
