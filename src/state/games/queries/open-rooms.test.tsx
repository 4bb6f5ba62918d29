/*
 * Reads the lobby's rooms from a local sandbox backend and checks that an empty lobby tells a list
 * that broke from one the backend doesn't have. The sandbox's settings are set before the
 * application's modules are imported.
 */
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useLobbyRooms} = await import('./open-rooms')

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

test.each([
  ['could not be read: something may be open there', 500, true],
  ['is nowhere: nothing is open', 404, false],
])('all other lists are empty, and one %s', async (_, status, hasFailed) => {
  sandbox.faults.next('/api/v1/streams*', {body: {success: true, data: []}, times: 99})
  sandbox.faults.next('/api/v1/games/rooms', {body: {success: true, data: []}, times: 99})
  sandbox.faults.next('/api/v1/mariass/tables', {status, times: 99})
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return useLobbyRooms(true)
  })
  // isWhole also holds for a query that neither loads nor was fetched, so the tables' own
  // isFetched is awaited too.
  const now = await app.find(rooms => rooms.isWhole && rooms.tables.isFetched && rooms)
  expect(now).toMatchObject({sigRooms: [], sigTables: [], openTables: [], hasFailed})
})
