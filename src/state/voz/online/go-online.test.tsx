/*
 * Runs the hooks that lead to an online table against a sandbox server, with the notice, the
 * dedupe and the navigation mocked. The tests remember a table or hand in a table state, then
 * check which screen was pushed, which requests were made and what is still remembered.
 * `phone.answer` is what the player picks in the notice.
 */
import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'
import type {VozTableHook} from './useSigTable'

/**
 * Vitest lifts `vi.mock` above the imports, so what the factories use has to be hoisted as well.
 * The answer is read at each call, which lets a test change it midway.
 */
const phone = vi.hoisted(() => ({answer: 'new', push: vi.fn()}))
vi.mock('@/state/shell/notices', () => ({showNotice: async () => phone.answer}))
vi.mock('@/state/shell/navigation/dedupe', () => ({
  useDedupe: () => (press: () => void) => press(),
}))
vi.mock('@/state/shell/navigation/ref', () => ({
  navigationRef: {getCurrentRoute: () => undefined},
  push: phone.push,
}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = {...sandbox.settings, APPLICATION_ID: 'com.mirvak.games'}
/**
 * Imported only once the settings are in place: a static import would load these modules before
 * the sandbox had started.
 */
const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {getRecentGame, setRecentGame} = await import('@/state/games/recent')
const {rememberedTable, rememberTable} = await import('./kept-tables')
const {useKeptSeat} = await import('./useKeptSeat')
const {useSigInvites} = await import('./invites')
const {useGoOnline} = await import('./useGoOnline')
const {useJoinVozInvite} = await import('./useJoinVozInvite')

const {amina} = sandbox.accounts
afterEach(() => {
  closeApp()
  phone.push.mockClear()
})
afterAll(() => sandbox.close())

/** Who has a seat in a match that the service may know no more. */
function openSeated() {
  // The "live" entry is what `useGoOnline` looks up; with a code other than the one asked for, it
  // shows the notice before it goes on.
  rememberTable('live', amina.did, {code: 'GONE', line: 'With Youssef'})
  return openApp(amina, () => {
    useBackend()
    const {waiting} = useSigInvites({me: amina.did, enabled: true, live: false})
    return {waiting, goOnline: useGoOnline(), join: useJoinVozInvite()}
  })
}

test('a seat at a table that is gone keeps nobody from the next one', async () => {
  const app = await openSeated()
  await app.find(({waiting}) => waiting.length)
  // With "new" the old table is left first. A 404 or 410 from that counts as left; another error
  // would end in a toast, with nothing pushed.
  phone.answer = 'new'
  await act(() => app.now.goOnline({quick: true}))
  expect(phone.push).toHaveBeenCalledWith('SigTable', expect.objectContaining({quick: true}))
})

test.each([
  ['is gone', {ended: 'refused', endCode: 'no_table'}],
  ['they were removed from', {ended: 'kicked', endCode: null}],
])('nothing leads anybody to a table that %s', async (_, end) => {
  rememberTable('left', amina.did, {code: 'GONE', line: ''})
  setRecentGame({game: 'sig', params: {code: 'GONE'}, did: amina.did})
  const line = {table: null, ...end} as VozTableHook
  // There is no table in the hook's state, so the code to forget comes from the third argument,
  // the one by which the player came.
  await openApp(amina, () => useKeptSeat(line, amina.did, 'GONE'))
  expect([rememberedTable('left', amina.did), getRecentGame()]).toEqual([null, undefined])
})

test('a phone that dies in a match is led back to it; whoever gets up from an open table is not', async () => {
  const table = {
    code: 'OPEN',
    phase: 'playing',
    private: false,
    seats: [{person: {did: amina.did}}],
  }
  const hook = {table, ended: null, endCode: null} as unknown as VozTableHook
  const {now: leave} = await openApp(amina, () => useKeptSeat(hook, amina.did))
  expect(getRecentGame()?.params).toEqual({code: 'OPEN'})
  // The table is not private, so the seat is not kept and the recent game is cleared, although the
  // service was told.
  leave(true)
  expect(getRecentGame()).toBeUndefined()
})

test('whoever goes back to their own match has taken no invite', async () => {
  const app = await openSeated()
  const invite = await app.find(({waiting}) => waiting[0])
  phone.answer = 'back'
  await act(() => app.now.join(invite))
  // Accepting is the step handed to `goOnline`, and "back" returns before that step is run.
  expect(phone.push).toHaveBeenCalledWith('SigTable', expect.objectContaining({code: 'GONE'}))
  const accepted = () => sandbox.requests.filter(({path}) => path.endsWith('/accept'))
  expect(accepted()).toEqual([])
  expect(app.now.waiting).toContainEqual(invite)

  // Going back forgot nothing, so the second join meets the same old seat and asks again.
  phone.answer = 'new'
  await act(() => app.now.join(invite))
  expect(accepted()).toHaveLength(1)
  expect(phone.push).toHaveBeenLastCalledWith(
    'SigTable',
    expect.objectContaining({code: invite.code, invite: invite.id}),
  )
})
