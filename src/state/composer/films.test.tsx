/*
 * Follows films from being picked to being published, with the app's own state and a sandbox
 * server in place of the real one. Only access to files is replaced: the object phone decides when
 * a film can be read and counts how often one is shrunk. Each test starts signed in, with two
 * posts written under the same key. Held or refused answers of the sandbox bring about the moments
 * in between that the tests are about.
 */
import {i18n} from '@lingui/core'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

/** The file of a film is read as soon as the test says so. */
const phone = vi.hoisted(() => ({readable: Promise.resolve(), shrinks: 0}))
// Vitest moves these mocks above the imports, which is why phone is made with vi.hoisted:
// otherwise it would not exist yet when they need it.
vi.mock('@/platform/files', async original => ({
  ...(await original<object>()),
  isFileThere: async () => true,
}))
vi.mock('@/platform/video-files', async () => ({
  ...(await import('@/platform/video-files.web')),
  // Gives back the same address and only counts, so a test can tell whether a film was shrunk
  // again.
  shrinkVideo: async (uri: string) => {
    phone.shrinks += 1
    return uri
  },
  measureVideo: async () => {
    // Takes the promise that is set at the time of the call, so a test has to replace it before it
    // adds a film.
    await phone.readable
    // Lies on its side, 1920 by 1080, while the picked film stands upright. So a height of 1920
    // can only come from what the picker told.
    return {extension: 'mp4', size: 2_000_000, width: 1920, height: 1080, duration: 4000}
  },
}))

/**
 * Port 0 lets the system choose a free one.
 */
const sandbox = await startSandbox({port: 0})
// Has to come before the imports below, which load the app's modules, so that the settings are
// there whenever those read them.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp} = await import('@/state/queries/testing')
const {useAgent} = await import('@/state/session')
const {addFilm, changePost, retryFilm} = await import('./films')
const {canPublish, filmOf} = await import('./readiness')
const {composerReducer, createComposerState} = await import('./state')
const {usePublish} = await import('./usePublish')
const {getWritten, write} = await import('./written')
type Agent = ReturnType<typeof useAgent>

// Without translations the texts come out as they stand in the source, and the last test compares
// one of them.
i18n.loadAndActivate({locale: 'en', messages: {}})
const AT = 'new 1'
const onDone = vi.fn()
const usePhone = () => ({
  agent: useAgent(),
  ...usePublish({at: AT, replyTo: undefined, onDone, onKept: onDone}),
})
let app: Awaited<ReturnType<typeof openApp<ReturnType<typeof usePhone>>>>
let agent: Agent
beforeEach(async () => {
  phone.readable = Promise.resolve()
  app = await openApp(sandbox.accounts.amina, usePhone)
  // Waits until the account is signed in; an agent without a did is passed over.
  agent = await app.find(now => (now.agent.did ? now.agent : undefined))
  const state = createComposerState({initText: 'The harbour'})
  // The second post is for the test with two films.
  write(AT, {state: composerReducer(state, {type: 'add_post'})})
})
afterEach(() => {
  // An answer that is still held or refused must not reach the next test.
  sandbox.faults.clear()
  return closeApp()
})
afterAll(() => sandbox.close())

/**
 * Read anew with each call, because a change puts a new state in the place of the old one.
 */
const thread = () => getWritten(AT)!.state.thread
const film = (i = 0) => filmOf(thread().posts[i]!)
const place = (i = 0) => ({at: AT, postId: thread().posts[i]!.id})
const picked = {
  uri: 'data:video/mp4;base64,AAAA',
  mimeType: 'video/mp4',
  width: 1080,
  height: 1920,
}
const toBecome = (status: string, i = 0) =>
  vi.waitFor(() => expect(film(i)?.status).toBe(status), {timeout: 9000})

test('a post waits for its film from the moment that it was picked', async () => {
  const file = Promise.withResolvers<void>()
  phone.readable = file.promise
  expect(canPublish(thread())).toBe(true)
  const added = addFilm(place(), picked, agent)
  expect([film()?.asset?.height, canPublish(thread())]).toEqual([1920, false])
  const {signal} = film()!.abortController
  const videoAction = {type: 'update_alt_text', altText: 'Boats', signal} as const
  // The words are written while the file is still being read. addFilm then starts the film anew
  // under another controller, and has to carry them over.
  changePost(place(), {type: 'embed_update_video', videoAction})
  file.resolve()
  await added
  await toBecome('done')
  expect([film()?.altText, canPublish(thread())]).toEqual(['Boats', true])
})

test('a film that was taken out while its file was read does not come back', async () => {
  const file = Promise.withResolvers<void>()
  phone.readable = file.promise
  const added = addFilm(place(), picked, agent)
  changePost(place(), {type: 'embed_remove_video'})
  file.resolve()
  // addFilm finds that its film is no longer the current one and ends without an error.
  await added
  expect(film()).toBeUndefined()
})

test('nobody can read it: the post is as before', async () => {
  phone.readable = Promise.reject(new Error('No film'))
  // The error reaches the caller only after the film that was put in early has been taken out
  // again.
  await expect(addFilm(place(), picked, agent)).rejects.toThrow('No film')
  expect([film(), canPublish(thread())]).toEqual([undefined, true])
})

test('of two films, the one that is taken out leaves the other alone', async () => {
  const limits = sandbox.faults.hold('app.zudi.video.getUploadLimits')
  await Promise.all([addFilm(place(0), picked, agent), addFilm(place(1), picked, agent)])
  // At least one upload has now got as far as asking for its limits, so a film is taken out in the
  // middle of being sent.
  await limits.arrived
  changePost(place(0), {type: 'embed_remove_video'})
  limits.letGo()
  await toBecome('done', 1)
  expect(film(0)).toBeUndefined()
})

test('a refused film is tried again with its words and captions', async () => {
  const refusal = {body: {canUpload: false, message: 'Closed today'}}
  // Holds for one request only, so the second try gets the usual answer.
  sandbox.faults.next('app.zudi.video.getUploadLimits', refusal)
  await addFilm(place(), picked, agent)
  await toBecome('error')
  const {signal} = film()!.abortController
  const captions = [{lang: 'en', file: {name: 'a.vtt', text: 'WEBVTT'}}]
  const videoAction = {type: 'update_captions', updater: () => captions, signal} as const
  // Captions are added after the failure, which shows that the retry takes the film as it is now.
  changePost(place(), {type: 'embed_update_video', videoAction})
  expect(canPublish(thread())).toBe(false)
  // Kept before the retry, as the counter runs on through all tests.
  const {shrinks} = phone
  retryFilm(place(), film()!, agent)
  await toBecome('done')
  expect(film()?.captions).toEqual(captions)
  // The file of the first try goes up.
  expect(phone.shrinks).toBe(shrinks)
})

test('a film that its service has cleared away since is sent once more, and its post goes out', async () => {
  await addFilm(place(), picked, agent)
  await toBecome('done')
  const [only] = thread().posts
  // Publishes the first post alone, because the second is still empty.
  const send = () => app.now.publish({...thread(), posts: thread().posts.slice(0, 1)})
  const body = {error: 'InvalidRequest', message: 'Could not find blob: bafkreia'}
  sandbox.faults.next('com.atproto.repo.applyWrites', {status: 400, body})
  await send()
  expect(film()).toMatchObject({status: 'error', error: 'The video has to be sent once more.'})
  // The refusal shows on the film and not as an error of the whole post. The post is still there
  // and has to wait for its film.
  expect([app.now.error, thread().posts[0]?.id, canPublish(thread())]).toEqual([
    undefined,
    only?.id,
    false,
  ])
  retryFilm(place(), film()!, agent)
  await toBecome('done')
  await send()
  // It stands for both ways to end, so one call in all means that the refused try did not count as
  // done.
  expect(onDone).toHaveBeenCalledOnce()
})
