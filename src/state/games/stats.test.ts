/*
 * Plays on a phone without a record while the backend already holds one, and checks that the two
 * are joined before anything is told. The real stats module runs against a sandbox server.
 */
import {afterAll, beforeEach, expect, test, vi} from 'vitest'
import {backendToken} from '../../../sandbox/http/backend'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {getPlayer, postGamerStats} = await import('@/lib/games/api/players')
const {currentAccount} = await import('@/state/session/current-account')
const {getGamerStats, notePlay} = await import('./stats')

const {did} = sandbox.accounts.amina
const PLAYER = '*/games/players/*'

beforeEach(() => {
  getMirvakApiClient().setAuth(did, backendToken(did))
  currentAccount.set({did} as never)
})
afterAll(() => sandbox.close())

test('a new phone goes on from what others have told, and never tells less', async () => {
  const told = {plays: {sig: 40, ronda: 2}, last: {sig: 5}, days: ['2026-01-02']}
  await postGamerStats({...told, xp: 4200, level: 8, streak: 0})

  // While the record can't be read, the play is counted on the phone but not posted; a post now
  // would replace 40 plays with one.
  sandbox.faults.next(PLAYER, {status: 503, times: 9})
  notePlay('mariass')
  await vi.waitFor(() => expect(sandbox.requests.at(-1)?.path).toContain('/players/'))
  sandbox.faults.clear()
  expect((await getPlayer(did)).data?.plays).toEqual(told.plays)

  // The first play was kept, so this sync joins the told record and posts mariass as 2.
  notePlay('mariass')
  await vi.waitFor(async () =>
    expect((await getPlayer(did)).data?.plays).toEqual({...told.plays, mariass: 2}),
  )
  expect(getGamerStats()).toMatchObject({plays: {sig: 40, ronda: 2, mariass: 2}, last: {sig: 5}})
  expect(getGamerStats().days).toHaveLength(2)
})
