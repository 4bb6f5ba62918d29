/*
 * Drives the sound queries and mutations through a real app and a sandbox server, from who may ask
 * at all, through the saved mark that flips early, to a sound that is still being made. The tests
 * look both at what the hooks return and at the shared query cache, and count the requests the
 * sandbox has recorded. Faults are queued just before the call they are meant to hit.
 */
import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

/**
 * Imported only now, because the settings above must be in place when these modules load.
 */
const {openApp, closeApp, useBackend} = await import('@/state/queries/testing')
const {queryClient} = await import('@/state/queries/client')
const keys = await import('./keys')
const reads = await import('./sounds')
const changes = await import('./changes')

const {amina} = sandbox.accounts
afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  // `asked` counts what stands in this array, so it is emptied for the next test.
  sandbox.requests.length = 0
})
afterAll(() => sandbox.close())

/**
 * Reads the mark straight from the cache, so a value is seen without waiting for a render.
 */
const markNow = () => queryClient.getQueryData(keys.SOUND_SAVED_STATUS_RQKEY('sound-lute'))

const asked = (name: string) =>
  sandbox.requests.filter(({path}) => path.includes('/sounds/') && path.includes(name))

test('a guest asks for no sound, and a member only for what is wanted', async () => {
  // A post is named here, so the missing session alone keeps the query idle.
  const guest = await openApp(undefined, () => reads.useSoundByPostQuery('at://did:plc:a/b/c'))
  expect(guest.now.fetchStatus).toBe('idle')
  closeApp()
  const app = await openApp(amina, () => {
    useBackend()
    return {
      status: reads.useSoundStatusQuery('sound-cat'),
      none: reads.useSoundByPostQuery(),
      all: reads.useTrendingSoundsQuery(''),
      sun: reads.useTrendingSoundsQuery('sunrise'),
    }
  })
  const all = await app.find(({all}) => all.data?.sounds)
  const sun = await app.find(({sun}) => sun.data?.sounds)
  expect(all.length).toBeGreaterThan(8)
  expect(sun.map(({id}) => id)).toEqual(['sound-dunes-dawn'])
  // Both stay idle for a member as well: `status` has an id but was not enabled, and `none` has no
  // post to ask about.
  expect([app.now.status.fetchStatus, app.now.none.fetchStatus]).toEqual(['idle', 'idle'])
})

test('a refused save takes its mark back, and reads how it is', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    return {
      mark: reads.useSoundSavedQuery('sound-lute'),
      saved: reads.useSavedSoundsQuery(),
      save: changes.useSaveSoundMutation(),
      unsave: changes.useUnsaveSoundMutation(),
    }
  })
  await app.find(({mark}) => mark.data === false)
  // The refusal comes with status 200; the failure is in the envelope, where `unwrap` has to find
  // it.
  const refused = {status: 200, body: {success: false, error: {message: 'Not today'}}}
  sandbox.faults.next('/api/v1/sounds/sound-lute/save', refused)
  const failure = await act(() => app.now.save.mutateAsync('sound-lute').catch(error => error))
  expect(failure).toMatchObject({message: 'Not today'})
  // The mark went to true when the save began, and the failure set it back to false.
  expect(markNow()).toBe(false)

  await act(() => app.now.save.mutateAsync('sound-lute'))
  await app.find(({saved}) => saved.data?.sounds.some(({id}) => id === 'sound-lute'))
  // A failure turns the mark to the opposite of what was tried, whatever it was: the answer mends it.
  sandbox.faults.next('/api/v1/sounds/sound-lute/save', refused)
  await app.now.save.mutateAsync('sound-lute').catch(() => {})
  // The sound was saved already, so this second save leaves the mark at true, and its failure
  // turns it to false although the backend still has the sound. The reading that follows every
  // attempt brings back true.
  expect(markNow()).toBe(false)
  await vi.waitFor(() => expect(markNow()).toBe(true))
  await act(() => app.now.unsave.mutateAsync('sound-lute'))
  await app.find(({saved}) => saved.data?.sounds.length === 0)
})

test('a sound in the making is asked for until it is there', async () => {
  // Signs in with an agent of its own to fetch a post with a video, since the sound needs a post
  // the sandbox really has.
  const {posts} = await (async () => {
    const {Agent} = await import('@/atproto/agent')
    const agent = new Agent({service: String(sandbox.settings.MIRVAK_SERVICE)})
    await agent.login({identifier: amina.handle, password: amina.password})
    const {data} = await agent.call('app.zudi.feed.getAuthorFeed', {
      actor: sandbox.accounts.yara.did,
      filter: 'posts_with_video',
    })
    return {posts: data.feed.map(({post}) => post)}
  })()
  const [{uri: postUri, embed}] = posts
  const videoUrl = embed?.$type === 'app.zudi.embed.video#view' ? embed.playlist : ''
  // The render callback reads this variable anew each time. While it is empty the status query is
  // switched off.
  let id = ''
  const app = await openApp(amina, () => {
    useBackend()
    return {
      sound: reads.useSoundByPostQuery(postUri),
      status: reads.useSoundStatusQuery(id, id !== ''),
      extract: changes.useExtractSoundMutation(),
    }
  })
  await app.find(({sound}) => sound.data?.status === 'processing')
  // The post's address holds slashes, so it must be encoded to stay one part of the path.
  expect(asked('by-post')[0].path).toContain(encodeURIComponent(postUri))

  const input = {postUri, videoUrl, title: 'Six steps'}
  const taken = await act(() => app.now.extract.mutateAsync(input))
  expect(taken).toMatchObject({status: 'processing'})
  // A sound without `audioUrl` isn't put in the cache; the mutation only has the entry read again.
  expect(queryClient.getQueryData(keys.SOUND_BY_POST_RQKEY(postUri))).not.toEqual(taken)
  id = taken.id
  // Changing a plain variable renders nothing, so the app is redrawn to start the status query
  // with the new id.
  app.redraw()
  await app.find(({status}) => status.data?.status === 'processing')
  // The status is asked for every 2000 ms, so the wait must span several rounds.
  await vi.waitFor(() => expect(app.now.status.data?.status).toBe('ready'), {timeout: 10_000})
  const before = asked('/status').length
  // Longer than one round of 2000 ms: if the asking had not stopped at `ready`, another request
  // would be counted.
  await new Promise(resolve => setTimeout(resolve, 2500))
  expect(asked('/status')).toHaveLength(before)

  // Ready now: it comes at once, and every view of the post has it.
  const ready = await act(() => app.now.extract.mutateAsync(input))
  expect(ready.audioUrl).toContain('/stream')
  // Asks for the first ten bytes; 206 shows that the stream serves ranges.
  const stream = await fetch(ready.audioUrl!, {headers: {range: 'bytes=0-9'}})
  expect([stream.status, stream.headers.get('content-type')]).toEqual([206, 'audio/mp4'])
}, 30_000)
