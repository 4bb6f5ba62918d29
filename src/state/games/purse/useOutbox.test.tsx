import {act} from '@testing-library/react'
import {afterAll, afterEach, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = {...sandbox.settings, APPLICATION_ID: 'com.mirvak.games'}
const {preview} = await import('@/platform/preview')
const {usePurse} = await import('@/state/games/queries/purse')
const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {noteLocalResult} = await import('./outbox')
const {useGamesOutbox} = await import('./useOutbox')

const {amina} = sandbox.accounts
afterEach(closeApp)
afterAll(() => sandbox.close())

test('an app that began without a connection has its purse, and its wins, once there is one', async () => {
  sandbox.faults.next('/api/v1/games/purse*', {status: 503, times: 99})
  const app = await openApp(amina, () => {
    useBackend()
    useGamesOutbox()
    return usePurse()
  })
  await app.find(({error}) => error)
  noteLocalResult('sig', true, 700_001)
  sandbox.faults.clear()
  act(() => {
    preview.network.set('none')
    preview.network.set('wifi')
  })
  await app.find(({data}) => data?.chips === 1250)
})
