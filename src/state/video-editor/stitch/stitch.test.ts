/*
 * Tries the stitch jobs with the pipeline replaced by promises that the tests settle, and the
 * lookup of sources against a local sandbox. A job reaches the replaced pipeline some time after
 * it was started, so the tests wait for that before they end it. Dropped files and downloads are
 * only noted in lists, which the tests compare. Account data is reset after each test, as a job
 * that still runs would block the next.
 */
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {Agent} from '@/atproto/agent'
import {resetAccountData} from '@/base/account-scope'
import {startSandbox} from '../../../../sandbox/server'
import type {StitchInput} from './jobs'

/**
 * The factories of vi.mock run before the rest of the module, so what they use has to be hoisted
 * with them.
 */
const made = vi.hoisted(() => vi.fn())
const gate = vi.hoisted(() => vi.fn())
const phone = vi.hoisted(() => ({dropped: [] as string[], downloads: [] as string[]}))
vi.mock('./pipeline', () => ({makeStitch: made}))
vi.mock('@/state/posts/queries/postgate/repository', () => ({getPostgateRecord: gate}))
vi.mock('@/platform/photos', () => ({dropImage: (path: string) => phone.dropped.push(path)}))
vi.mock('@/platform/cached-files', () => ({
  findCached: async () => undefined,
  async downloadToCache(url: string, path: string) {
    phone.downloads.push(url)
    return path
  },
}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
/**
 * Imported only after the settings are in place, so that modules which read them while loading
 * find those of the sandbox.
 */
const {
  cancelStitch,
  dismissJob,
  resumeStitches,
  retryStitch,
  StitchBusyError,
  StitchForbiddenError,
  startStitch,
} = await import('./jobs')
const {fetchStitchSource, parseZudiVideoUrl, resolvePds} = await import('./source')
const {jobs, staysMs} = await import('./store')
const {logger} = await import('@/logger')
afterAll(() => sandbox.close())

const input = {
  agent: {} as Agent,
  targetType: 'story',
  clip: {uri: 'own.mp4', isTaken: true},
  source: {postUri: 'at://a/b/c'},
} as StitchInput
/** Jobs that end when the test says so. */
let ends: PromiseWithResolvers<void>[]
beforeEach(() => {
  vi.spyOn(logger, 'error').mockReturnValue()
  ends = []
  phone.dropped = []
  gate.mockResolvedValue(undefined)
  made.mockReset().mockImplementation(() => {
    const end = Promise.withResolvers<void>()
    ends.push(end)
    return end.promise
  })
})
afterEach(() => {
  resetAccountData()
  vi.restoreAllMocks()
})
const begun = (count: number) => vi.waitFor(() => expect(ends).toHaveLength(count))

test('one runs at a time; one that has ended, or was cancelled, blocks nobody', async () => {
  const first = await startStitch(input)
  await expect(startStitch(input)).rejects.toBeInstanceOf(StitchBusyError)
  await begun(1)
  ends[0]!.reject(new Error('away'))
  await vi.waitFor(() => expect(logger.error).toHaveBeenCalledOnce())
  const second = await startStitch(input)
  await begun(2)
  // A failed job keeps its film for another try. The two drops at the end belong to the cancelled
  // job and the dismissed one, while the third still runs.
  expect(phone.dropped).toEqual([])
  cancelStitch(second)
  expect(made.mock.lastCall?.at(-1).aborted).toBe(true)
  ends[1]!.reject(new Error('aborted'))
  await startStitch(input)
  // Nobody hears of what was cancelled.
  expect(logger.error).toHaveBeenCalledOnce()
  dismissJob(first)
  expect(phone.dropped).toEqual(['own.mp4', 'own.mp4'])
})

test('a post whose author’s own rules were not read yet asks for them', async () => {
  const postInteractionSettings = {threadgateAllowRules: []}
  const agent = {getPreferences: async () => ({postInteractionSettings})} as unknown as Agent
  await startStitch({...input, agent, targetType: 'post'})
  await begun(1)
  expect(made.mock.lastCall![0].gates).toBe(postInteractionSettings)
})

test('another try goes on with what is done, and makes no second story', async () => {
  const id = await startStitch(input)
  await begun(1)
  ends[0]!.reject(new Error('away'))
  await vi.waitFor(() => expect(jobs.get().get(id)?.status).toBe('failed'))
  // With the card its film would go, too.
  expect(staysMs(jobs.get().get(id)!)).toBeUndefined()
  // The job may not be ready for another try at once, so the call is repeated until a second run
  // has begun.
  await vi.waitFor(() => {
    retryStitch(id)
    expect(ends).toHaveLength(2)
  })
  // The same id matters as the pipeline hands it to the service as the request's key; the same
  // work holds the steps that are done.
  const [[one, work], [two, same]] = made.mock.calls
  expect([two.id, same]).toEqual([one.id, work])
})

test('a source that is no file is told, as another try would not help', async () => {
  // The real lookup runs inside the replaced pipeline, so the job meets the very error that a
  // playlist's address causes.
  made.mockImplementation(() => fetchStitchSource('https://a.test/playlist.m3u8'))
  const id = await startStitch(input)
  await vi.waitFor(() =>
    expect(jobs.get().get(id)).toMatchObject({status: 'failed', hasNoFile: true}),
  )
  expect(staysMs(jobs.get().get(id)!)).toBeGreaterThan(0)
  expect(phone.downloads).toEqual([])
})

test('it stops as others take their turn, and goes on in the new session of its author', async () => {
  const id = await startStitch(input)
  await begun(1)
  const [before, work, , signal] = made.mock.lastCall!
  resetAccountData({left: 'amina', entered: 'zineb'})
  resumeStitches({} as Agent)
  // Leaving stops the run and hides the job, but drops no film: the author may come back for it.
  // Resuming under the other account brings nothing up.
  expect([signal.aborted, jobs.get().size, phone.dropped]).toEqual([true, 0, []])

  resetAccountData({left: 'zineb', entered: 'amina'})
  const agent = {} as Agent
  resumeStitches(agent)
  await begun(2)
  expect(made.mock.lastCall!.slice(0, 2)).toEqual([{...before, agent}, work])
  // Both agents are empty objects, which toEqual cannot tell apart; only toBe shows that the new
  // session's agent is used.
  expect(made.mock.lastCall![0].agent).toBe(agent)
  // The stopped run ends late, when the new one is already going. Its error must neither fail the
  // resumed job nor be logged.
  ends[0]!.reject(new Error('The account was changed'))
  ends[1]!.resolve()
  await vi.waitFor(() => expect(jobs.get().get(id)?.status).toBe('done'))
  expect(logger.error).not.toHaveBeenCalled()
})

test('an author can forbid it', async () => {
  const embeddingRules = [{$type: 'app.mirvak.feed.postgate#disableStitchRule'}]
  gate.mockResolvedValue({embeddingRules})
  await expect(startStitch(input)).rejects.toBeInstanceOf(StitchForbiddenError)
  expect(made).not.toHaveBeenCalled()
})

const {VIDEO_CDN, ZUDI_SERVICE, MIRVAK_SERVICE} = sandbox.settings as Record<string, string>
// Encoded colons are read like plain ones. An encoded slash stays as it is in the path, so the
// third address has no part made of letters and digits alone where the cid belongs. The fourth
// names an owner that is no DID, and the fifth has another origin.
test.each([
  [`${VIDEO_CDN}/did%3Aplc%3Aabc/bafk2/playlist.m3u8`, {did: 'did:plc:abc', cid: 'bafk2'}],
  [`${VIDEO_CDN}/did:web:a.test/bafk2/720p.m3u8`, {did: 'did:web:a.test', cid: 'bafk2'}],
  [`${VIDEO_CDN}/did:plc:abc/..%2Fbafk2/playlist.m3u8`, undefined],
  [`${VIDEO_CDN}/abc/bafk2/playlist.m3u8`, undefined],
  ['https://elsewhere.test/did:plc:abc/bafk2/playlist.m3u8', undefined],
  ['no address', undefined],
])('whose video %s is', (url, expected) => {
  expect(parseZudiVideoUrl(url)).toEqual(expected)
})

test('the directory tells where an account lives, and nothing of what it does not have', async () => {
  const {karim, amina} = sandbox.accounts
  const homes = await Promise.all([karim, amina].map(({did}) => resolvePds(did)))
  // Sets are compared, so this shows which servers are found, not which account lives on which.
  expect(new Set(homes)).toEqual(
    new Set([karim, amina].map(({host}) => (host === 'own' ? MIRVAK_SERVICE : ZUDI_SERVICE))),
  )
  expect(await resolvePds('did:web:a.test')).toBeUndefined()
  // The address itself is well formed; it fails because no server is found for its owner, and
  // before anything is downloaded.
  await expect(
    fetchStitchSource(`${VIDEO_CDN}/did:web:a.test/bafk2/playlist.m3u8`),
  ).rejects.toThrow('Could not resolve PDS')
  expect(phone.downloads).toEqual([])
})
