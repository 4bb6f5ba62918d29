/*
 * Tests following, searching and reporting against a sandbox server that is started for these
 * tests. The order at the top matters: the server starts, its settings go on `globalThis`, and
 * only then is the code under test imported. One account is signed in for all the tests, on the
 * agent that writes follows and on the client that reads lists.
 */
import {afterAll, afterEach, expect, test} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {backendToken} from '../../../../sandbox/http/backend'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
/**
 * Imported dynamically because static imports are run before the lines above, when the settings
 * would not be there yet.
 */
const {Agent} = await import('@/atproto/agent')
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {askFriends, searchPlayers} = await import('@/lib/voz/api/friends')
const {sendGamesReport} = await import('@/lib/games/api/reports')
const {followPerson, friendMark, settleFriendMarks, unfollowPerson} = await import('./marks')

const {amina, hugo} = sandbox.accounts
const me = amina.did
const agent = new Agent({service: sandbox.settings.MIRVAK_SERVICE})
await agent.login({identifier: amina.handle, password: amina.password})
getMirvakApiClient().setAuth(me, backendToken(me))

/**
 * Asks the server and ignores the marks, so it shows what was really written.
 */
const listed = async (did: string) => (await askFriends()).people.find(one => one.did === did)
afterEach(() => sandbox.faults.clear())
afterAll(() => sandbox.close())

test('somebody is found, followed, and followed no longer', async () => {
  const [person] = await searchPlayers('hafsa')
  const stranger = {...person, did: person.did}
  const known = await listed(stranger.did)
  // The sandbox may start with this follow in place; the test needs a stranger.
  if (known?.you) await unfollowPerson(known, {agent, me})

  const first = followPerson(stranger, {agent, me})
  // Not awaited yet: the mark is set before the request is answered, and a second follow is turned
  // away meanwhile.
  expect(friendMark(me, stranger.did)).toMatchObject({you: true, pending: true})
  expect(await followPerson(stranger, {agent, me})).toBe(false)
  expect(await first).toBe(true)
  const {rkey} = friendMark(me, stranger.did)!
  expect(await listed(stranger.did)).toMatchObject({you: true, rkey})

  // The server's list now holds the follow, so the mark has done its work and goes.
  settleFriendMarks(me, await askFriends())
  expect(friendMark(me, stranger.did)).toBeUndefined()
  // Nobody here knows the follow's key any more: the network does.
  expect(await unfollowPerson(stranger, {agent, me})).toBe(true)
  expect((await listed(stranger.did))?.you ?? false).toBe(false)
})

test('what could not be written is as it was before', async () => {
  const person = {did: hugo.did, name: 'Hugo', avatar: null}
  sandbox.faults.next(/createRecord/, {status: 500})
  expect(await followPerson(person, {agent, me})).toBe(false)
  expect(friendMark(me, person.did)).toBeUndefined()
  // Nobody can follow themselves; this is refused before a request is made.
  expect(await followPerson({...person, did: me}, {agent, me})).toBe(false)
})

test('another account finds none of the marks', async () => {
  const writing = followPerson({did: hugo.did, name: 'Hugo', avatar: null}, {agent, me})
  // The marks are emptied while the follow is still being written. Its answer must not bring one
  // back.
  resetAccountData({left: me})
  getMirvakApiClient().setAuth(me, backendToken(me))
  await writing
  expect(friendMark(me, hugo.did)).toBeUndefined()
})

test('a report names a reason that the service knows', async () => {
  const report = {did: hugo.did, reason: 'cheating', game: 'sig', code: 'TEAA'} as const
  await sendGamesReport(report)
  // `as never` gets the unknown reason past the types, so that the refusal comes when the report
  // is sent.
  await expect(sendGamesReport({...report, reason: 'boring' as never})).rejects.toThrow()
})
