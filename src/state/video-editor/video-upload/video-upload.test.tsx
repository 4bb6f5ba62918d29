import {i18n} from '@lingui/core'
import {useQueryClient} from '@tanstack/react-query'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {Post} from '@/atproto/lexicon/feed'
import {readToken, signToken} from '../../../../sandbox/http/tokens'
import {startSandbox} from '../../../../sandbox/server'
import {VIDEO_SERVICE_DID} from '../../../../sandbox/world/identities'

const phone = vi.hoisted(() => ({extension: 'mp4', size: 2_000_000, sent: 0}))
vi.mock('@/platform/video-files', async () => ({
  ...(await import('@/platform/video-files.web')),
  shrinkVideo: async (uri: string, {onProgress}: {onProgress: (done: number) => void}) => {
    onProgress(0.4567)
    return uri
  },
  measureVideo: async () => ({...phone, width: 1920, height: 1080, duration: 4000}),
  firstFrame: async () => ({path: 'frame.jpg', width: 1080, height: 1920}),
}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp} = await import('@/state/queries/testing')
const {useAgent} = await import('@/state/session')
const {post} = await import('@/state/composer/post')
const {createComposerState, postReducer} = await import('@/state/composer/state')
const {readVideo} = await import('./asset')
const {extToMime} = await import('./mime')
const {processVideo} = await import('./process')
const {createVideoState, NO_VIDEO, videoReducer} = await import('./state')
type VideoState = ReturnType<typeof createVideoState>
type VideoAction = Parameters<typeof videoReducer>[1]

i18n.loadAndActivate({locale: 'en', messages: {}})
afterAll(() => sandbox.close())
afterEach(() => {
  vi.restoreAllMocks()
  sandbox.faults.clear()
  phone.size = 2_000_000
  phone.extension = 'mp4'
  return closeApp()
})

const {amina} = sandbox.accounts
const useTools = () => ({agent: useAgent(), queryClient: useQueryClient()})
let tools: ReturnType<typeof useTools>
beforeEach(async () => {
  const app = await openApp(amina, useTools)
  tools = await app.find(now => (now.agent.did ? now : undefined))
})

const film = 'data:video/mp4;base64,AAAA'
const asset = {uri: film, mimeType: 'video/mp4', width: 1080, height: 1920}

/** Runs a job to its end, and tells each state on the way. */
async function run(control = new AbortController(), onState = (_: VideoState) => {}) {
  let state = createVideoState(asset, control)
  const seen = [state]
  const dispatch = (action: VideoAction) => {
    const next = videoReducer(state, action)
    if (next === state) return
    state = next
    seen.push(state)
    onState(state)
  }
  await processVideo(asset, dispatch, tools.agent, amina.did, control.signal)
  return {state, seen}
}

test('an upright film goes up and out, with its words and captions', async () => {
  const {state, seen} = await run()
  expect(seen.map(({status, progress}) => `${status} ${progress}`)).toEqual(
    expect.arrayContaining(['compressing 0.45', 'uploading 0', 'processing 0.5', 'done 100']),
  )
  const caption = (lang: string) => ({lang, file: {name: 'a.vtt', text: 'WEBVTT'}})
  const [empty] = createComposerState({}).thread.posts
  const video = {...state, altText: 'A harbour', captions: [caption('en'), caption('')]}
  const written = {...empty!, embed: {media: {type: 'video' as const, video}}}
  const thread = {...createComposerState({}).thread, posts: [written]}
  const {uris} = await post(tools.agent, tools.queryClient, {thread})
  const {data} = await tools.agent.call('app.zudi.feed.getPosts', {uris})
  const [view] = data.posts
  expect((view!.record as Post).embed).toMatchObject({
    $type: 'app.zudi.embed.video',
    alt: 'A harbour',
    aspectRatio: {width: 1080, height: 1920},
    captions: [{lang: 'en', file: {mimeType: 'text/vtt'}}],
    presentation: 'default',
  })
  expect(view!.embed).toMatchObject({$type: 'app.zudi.embed.video#view'})
})

test('a film may be sent for half an hour by the data server’s clock, whatever the phone’s shows', async () => {
  const method = 'com.atproto.server.getServiceAuth'
  const lxm = 'app.zudi.video.getUploadLimits'
  const token = signToken({iss: amina.did, sub: amina.did, aud: VIDEO_SERVICE_DID, lxm}, 1200)
  sandbox.faults.next(method, {body: {token}})
  expect((await run()).state.status).toBe('done')
  const asked = sandbox.requests.findLast(({path}) => path.endsWith(method))!
  expect(Number(asked.query.exp)).toBe(readToken(token)!.exp + 1800)
})

test.each([
  ['User has exceeded daily upload videos limit', /today’s limit for the number/],
  ['The harbour is closed', /^The harbour is closed$/],
  [undefined, /can’t post videos right now/],
])('a refusal of the service is told: %s', async (message, said) => {
  sandbox.faults.next('app.zudi.video.getUploadLimits', {body: {canUpload: false, message}})
  expect((await run()).state).toMatchObject({status: 'error', error: expect.stringMatching(said)})
})

test('a film that is too big, or that nobody can read, does not go up', async () => {
  phone.size = 100_000_001
  expect((await run()).state).toMatchObject({error: expect.stringContaining('too big')})
  phone.size = 1
  phone.extension = 'avi'
  expect((await run()).state).toMatchObject({error: expect.stringContaining('prepared')})
})

test('the service may be away for a while, but not for ever', async () => {
  const wait = globalThis.setTimeout
  vi.spyOn(globalThis, 'setTimeout').mockImplementation(((run: () => void, ms = 0, ...more: []) =>
    wait(run, ms === 1500 || ms === 5000 ? 0 : ms, ...more)) as typeof setTimeout)
  const status = 'app.zudi.video.getJobStatus'
  sandbox.faults.next(status, {status: 503, times: 48})
  sandbox.faults.next(status, {body: {}})
  // One answer, and the count starts again.
  const jobStatus = {jobId: 'job-1', did: amina.did, state: 'JOB_STATE_ENCODING'}
  sandbox.faults.next(status, {body: {jobStatus}})
  sandbox.faults.next(status, {status: 503, times: 49})
  expect((await run()).state.status).toBe('done')
  sandbox.faults.next(status, {status: 503, times: 50})
  expect((await run()).state).toMatchObject({error: expect.stringContaining('processed')})
})

test.each(['compressing', 'uploading', 'processing'])(
  'who takes a film out while it is %s hears no more of it',
  async status => {
    const control = new AbortController()
    const {state} = await run(control, now => now.status === status && control.abort())
    expect(state).toMatchObject({status})
    expect(state).not.toHaveProperty('error')
  },
)

test('each job tells its own film alone', () => {
  const mine = new AbortController()
  const other = new AbortController()
  const state = createVideoState(asset, mine)
  const progress = {type: 'update_progress', progress: 0.5} as const
  expect(videoReducer(state, {...progress, signal: other.signal})).toBe(state)
  expect(videoReducer(NO_VIDEO, {...progress, signal: NO_VIDEO.abortController.signal})).toBe(
    NO_VIDEO,
  )
  const [empty] = createComposerState({}).thread.posts
  const first = postReducer(empty!, {type: 'embed_add_video', asset, abortController: mine})
  postReducer(first, {type: 'embed_add_video', asset, abortController: other})
  expect([mine.signal.aborted, other.signal.aborted]).toEqual([true, false])
})

test('the sides of a film are those that one sees', async () => {
  expect(await readVideo({uri: film})).toMatchObject({width: 1080, height: 1920})
  expect(await readVideo({uri: film, width: 300, height: 400})).toMatchObject({width: 300})
  expect(extToMime('MOV')).toBe('video/quicktime')
  expect(() => extToMime('avi')).toThrow('Unsupported file extension: avi')
})
