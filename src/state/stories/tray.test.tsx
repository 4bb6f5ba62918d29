/*
 * Runs the tray against a sandbox server, with the app's own queries and mutations. The order of
 * the setup matters: the server starts, its settings go on the global object, and then the app's
 * modules are loaded, so that what they read while loading is already there. Each test opens the
 * app with a small hook and waits until the tray reaches the wanted state.
 */
import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
// The followed people are asked for only after an idle moment; a plain timer stands in for the
// browser's.
vi.stubGlobal('requestIdleCallback', (done: () => void) => setTimeout(done))

const {openApp, closeApp, useBackend} = await import('@/state/queries/testing')
const {useProfileMuteMutationQueue} = await import('@/state/people/queries/profile/mute')
const {useProfileFollowMutationQueue} = await import('@/state/people/queries/profile/follow')
const {useProfileQuery} = await import('@/state/people/queries/profile/query')
const {useTray} = await import('./tray')

const {amina, khadija, youssef} = sandbox.accounts
afterEach(() => {
  closeApp()
  // Leftover faults and requests would spoil the answers and counts of the next test.
  sandbox.faults.clear()
  sandbox.requests.length = 0
})
afterAll(() => sandbox.close())

const asked = (end: string) => sandbox.requests.filter(({path}) => path.endsWith(end)).length

test('those whom one follows come first, each once, and a muted one goes', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    const person = useProfileQuery({did: youssef.did}).data ?? {did: youssef.did, handle: 'y.test'}
    return {tray: useTray(true), mute: useProfileMuteMutationQueue(person)[0]}
  })
  const tray = await app.find(({tray}) => tray.authors.some(({isHost}) => isHost) && tray)
  const names = tray.authors.map(({name}) => name)
  // A set leaves open the order among the three, which depends on who has unseen stories.
  expect(new Set(names.slice(0, 3))).toEqual(new Set(['Youssef B.', 'للا خديجة', 'Houda Raji']))
  expect(names[3]).toBe('Salma Idrissi')
  expect(names.length).toBeGreaterThan(4)
  expect(new Set(names).size).toBe(names.length)

  await act(() => app.now.mute())
  await app.find(({tray}) => tray.authors.every(({name}) => name !== 'Youssef B.'))
})

test('behind another room the tray asks for nothing more than faces', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    return useTray(false)
  })
  await app.find(() => asked('getFeed'))
  // Nothing signals a request that isn't made, so it gets 100 ms to turn up. The quiet moment
  // never comes while the tray is not in front, which keeps the followed people and their stories
  // unasked.
  await new Promise(done => setTimeout(done, 100))
  expect([asked('listRecords'), asked('active-authors')]).toEqual([0, 0])
})

test('a list that failed is told of beside the faces of posts, and comes with the next try', async () => {
  // Only the next answer fails, so the retry below can succeed; it asks again just those queries
  // that have an error.
  sandbox.faults.next('/api/v1/stories/active-authors', {status: 500})
  const app = await openApp(amina, () => {
    useBackend()
    return useTray(true)
  })
  const {authors, retry} = await app.find(tray => tray.isIncomplete && !tray.isLoading && tray)
  expect(authors.some(({isHost}) => isHost)).toBe(false)
  await act(() => retry())
  await app.find(tray => !tray.isIncomplete && tray.authors.some(({isHost}) => isHost))
})

test('somebody who is no longer followed, or is again, is so in the tray at once', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    const person = useProfileQuery({did: khadija.did}).data
    const known = person ?? {did: khadija.did, handle: 'k.test'}
    return {tray: useTray(true), person, press: useProfileFollowMutationQueue(known, 'Test')}
  })
  const isHost = ({tray}: typeof app.now) =>
    tray.authors.some(one => one.isHost && one.summary.authorDid === khadija.did)
  // Both must be there first, or her absence after the press could be mere loading.
  await app.find(now => now.person?.viewer?.following && isHost(now))
  // The second function of the pair unfollows, and the first follows again.
  await act(() => app.now.press[1]())
  await app.find(now => !isHost(now))
  await act(() => app.now.press[0]())
  await app.find(isHost)
})
