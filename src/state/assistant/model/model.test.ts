/*
 * Runs the model engine from its start to an answer against a sandbox server that hands out the
 * manifest and the files, while the preview platform plays the phone. `startApp` loads the app's
 * modules afresh, so a second call within a test is a restart: `close` saves the files in `disk`
 * and the next start puts them back. The engine works on by itself after `ensureStarted` or a
 * first `ask`, so the tests steer it by network, speed and faults, and wait for a status with
 * `until`.
 */
import {i18n} from '@lingui/core'
import {afterAll, beforeEach, expect, test, vi} from 'vitest'
import {backendToken} from '../../../../sandbox/http/backend'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
// Has to stand before `startApp` imports the app; a static import of an app module above would run
// ahead of it.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
i18n.loadAndActivate({locale: 'en', messages: {}})
afterAll(() => sandbox.close())

const requestsTo = (path: string) => sandbox.requests.filter(request => request.path.includes(path))
const MANIFEST = '/models/manifest.json'
const BYTES = 300_000

let disk: [string, Uint8Array<ArrayBuffer>][] = []

/** The app starts on a phone: what is on its disk outlives that, and nothing else. */
async function startApp({wifi = true, isFresh = false} = {}) {
  if (isFresh) disk = []
  // The imports below give new instances after this, so `hasStarted`, the loaded handle and the
  // log begin anew. Functions of an earlier app still act on the old ones.
  vi.resetModules()
  const {preview} = await import('@/platform/preview')
  const {memoryFiles} = await import('@/platform/memory-files')
  const {device} = await import('@/storage')
  const engine = await import('./model')
  const {pauseDownload} = await import('./fetching')
  const {getEngine} = await import('./state')
  const {ask} = await import('../engine/ask')
  const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
  const {did} = sandbox.accounts.amina!
  getMirvakApiClient().setAuth(did, backendToken(did))
  // Replaces the whole record, so no `installed`, `download`, `declined`, `broken` or `off` of an
  // earlier test is left. A restart skips this and finds what the last app wrote.
  if (isFresh) device.set(['aiEngine'], {cloudConsentAt: 1})
  if (isFresh) device.remove(['aiModels'])
  // The files must be back before the engine starts: `settle` compares the installed file's size
  // with the record and forgets the model when they differ.
  for (const [path, bytes] of disk) memoryFiles.set(path, bytes)
  preview.model = {says: 'Grass, mostly.', msEach: 1, loadMs: 5}
  preview.network.set(wifi ? 'wifi' : 'cellular')
  const until = (status: string) => vi.waitFor(() => expect(getEngine().status).toBe(status))
  return {
    ...engine,
    pauseDownload,
    getEngine,
    ask,
    preview,
    memoryFiles,
    until,
    record: () => device.get(['aiEngine']) as Record<string, unknown>,
    close() {
      disk = [...memoryFiles]
      // The old app hears of nothing any more.
      preview.network.set('none')
    },
  }
}

beforeEach(() => {
  sandbox.faults.clear()
  // Emptied between tests, not between two starts within one, so a count after a restart covers
  // both.
  sandbox.requests.length = 0
})

test('the model comes by itself, waits for Wi-Fi, goes on from the disk, and answers alone', async () => {
  const app = await startApp({isFresh: true})
  // Slows the download, so that there is time to cut it off between the first byte and the last.
  app.preview.downloadMs = 30
  // The first question starts it, and is answered elsewhere.
  expect(await app.ask({words: 'what do goats eat'})).toMatchObject({from: 'cloud'})
  await vi.waitFor(() => expect(app.getEngine().progress?.bytes).toBeGreaterThan(0))
  app.preview.network.set('cellular')
  await app.until('waiting-wifi')
  const [[path, begin]] = [...app.memoryFiles] as [[string, Uint8Array]]
  expect(path).toMatch(/\/models\/sandbox-pro-v1\.gguf$/)
  expect(begin.length).toBeLessThan(BYTES)

  app.preview.downloadMs = 0
  app.preview.network.set('wifi')
  await app.until('ready')
  const ranges = requestsTo('sandbox-pro').map(({headers}) => headers.range)
  // The first request asks for the whole file, the second only for what lies behind the bytes on
  // the disk.
  expect(ranges).toEqual([undefined, `bytes=${begin.length}-`])
  expect(app.getEngine().log).toEqual([
    'downloading Sandbox pro',
    'left Wi-Fi: waiting for it',
    'resuming Sandbox pro',
    'ready: Sandbox pro (sha256 ok)',
  ])

  sandbox.requests.length = 0
  // 18 letters and spaces, 40 times, are 720, cut to 600: the longest question that stays on the
  // phone. One of 601 goes to the cloud below.
  const short = 'what do goats eat '.repeat(40)
  const answers = await Promise.all([
    app.ask({words: short.slice(0, 600).trimEnd().padEnd(600, '?')}),
    app.ask({words: 'and sheep'}),
  ])
  expect(answers.at(-1)).toMatchObject({from: 'local', text: 'Grass, mostly.'})
  // Both questions came before anything was loaded: `load` gives the later one the pending promise
  // or the finished handle.
  expect(app.preview.model?.loads).toBe(1)
  // What it was told to keep in mind is all that it reads.
  expect(new Set(requestsTo('/api/v1/ai').map(({path}) => path))).toEqual(
    new Set(['/api/v1/ai/memory']),
  )
  expect(await app.ask({words: 'a'.repeat(601)})).toMatchObject({from: 'cloud'})
  app.close()
})

test('a pause holds until the user ends it, or the app', async () => {
  const app = await startApp({isFresh: true})
  app.preview.downloadMs = 30
  app.ensureStarted()
  await vi.waitFor(() => expect(app.getEngine().progress?.bytes).toBeGreaterThan(0))
  app.pauseDownload()
  // Wi-Fi goes before the download has come to rest.
  app.preview.network.set('cellular')
  await app.until('paused')
  app.preview.network.set('wifi')
  // Leaves the engine time to go on wrongly; the status alone, read at once, would prove little.
  await new Promise(resolve => setTimeout(resolve, 30))
  expect(app.getEngine().status).toBe('paused')
  app.close()

  const again = await startApp()
  again.ensureStarted()
  await again.until('ready')
  // The pause is not carried over: `settle` finds the noted download and fetches unasked, as
  // nothing was declined. The log starts empty with the app, so this is its first line.
  expect(again.getEngine().log[0]).toBe('resuming Sandbox pro')
  again.close()
})

test.each([
  ['another digest', {sha256: '0'.repeat(64)}, /^mismatch: [0-9a-f]{64}$/],
  ['no digest', {sha256: undefined}, /^mismatch: no digest$/],
  ['another length', {bytes: BYTES + 1}, /^mismatch: 300000 bytes$/],
])('a file with %s goes, and the cloud answers', async (_, change, error) => {
  const {models} = await (await fetch(sandbox.settings.MODEL_MANIFEST_URL)).json()
  // Only the list is spoilt, the file stays as it is. With `bytes` at 300 001 the error therefore
  // names the 300 000 that came.
  const spoilt = models.map((spec: object) => ({...spec, ...change}))
  sandbox.faults.next(MANIFEST, {body: {models: spoilt}})
  const app = await startApp({isFresh: true})
  app.ensureStarted()
  await app.until('failed')
  expect(app.getEngine().error).toMatch(error)
  expect(app.memoryFiles.size).toBe(0)
  expect(app.record().download).toBeUndefined()
  expect(await app.ask({words: 'goats'})).toMatchObject({from: 'cloud', reason: 'model failed'})
  app.close()
})

test('what names files elsewhere, or comes over an open line, is no model', async () => {
  const {models} = await (await fetch(sandbox.settings.MODEL_MANIFEST_URL)).json()
  const pro = models.find(({tier}: {tier: string}) => tier === 'pro')
  // Each change fails one check in `readSpec`: a slash in the id, one in the version, plain http
  // to a host other than localhost, a negative size. What remains is an empty list, which still
  // counts as told, hence 'unsupported' and not 'absent'.
  const changes = [{id: '../x'}, {version: '1/2'}, {url: 'http://models.test/x'}, {bytes: -1}]
  sandbox.faults.next(MANIFEST, {body: {models: changes.map(change => ({...pro, ...change}))}})
  const app = await startApp({isFresh: true})
  app.ensureStarted()
  await app.until('unsupported')
  expect(app.getEngine().error).toBe('no model for this tier')
  app.close()
})

test('a model that was removed stays away until the user wants it', async () => {
  const app = await startApp({isFresh: true})
  app.ensureStarted()
  await app.until('ready')
  app.removeModel()
  expect([app.getEngine().status, app.memoryFiles.size]).toEqual(['absent', 0])
  app.close()

  const again = await startApp()
  again.ensureStarted()
  // One request for each start. From here on the restarted app has asked for its list, and only
  // `declined` keeps it from fetching.
  await vi.waitFor(() => expect(requestsTo(MANIFEST)).toHaveLength(2))
  again.preview.network.set('cellular')
  again.preview.network.set('wifi')
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(again.getEngine().status).toBe('absent')
  await again.startDownload()
  expect(again.getEngine().status).toBe('ready')
  expect(again.record().declined).toBeUndefined()
  again.close()
})

test('a model that can’t be loaded is fetched once more, and then a lighter one', async () => {
  const app = await startApp({isFresh: true})
  app.preview.model!.isBroken = true
  app.ensureStarted()
  await app.until('ready')
  expect(await app.ask({words: 'goats'})).toMatchObject({from: 'cloud', reason: 'phone failed'})
  // The first failure notes the model as `broken` and removes it, but doesn't call `settle`: the
  // second try waits for the next start.
  expect(app.getEngine().status).toBe('absent')
  app.close()

  const again = await startApp()
  again.preview.model!.isBroken = true
  again.ensureStarted()
  await again.until('ready')
  await again.ask({words: 'goats'})
  await again.until('ready')
  // The second failure finds the same key in `broken`, so `giveUp` sets `tierOverride` to the tier
  // below pro and settles at once.
  expect(again.getEngine().installed?.id).toBe('sandbox-standard')
  expect(requestsTo('sandbox-pro')).toHaveLength(2)
  again.close()
})

test('mobile data is used only with the user’s word, and never a full disk', async () => {
  const app = await startApp({isFresh: true, wifi: false})
  app.ensureStarted()
  await app.until('waiting-wifi')
  app.preview.freeSpace = 200_000_000
  await app.startDownload({cellular: true})
  expect(app.getEngine()).toMatchObject({status: 'failed', error: 'space'})
  // The file has 300 000 bytes, yet 200 million free were too few: the check wants room far beyond
  // the file. The next call doesn't mention mobile data; the word given before still holds.
  app.preview.freeSpace = 300_000_000
  await app.startDownload()
  expect(app.getEngine().status).toBe('ready')
  app.close()

  const other = await startApp({isFresh: true, wifi: false})
  other.ensureStarted()
  await other.until('waiting-wifi')
  // A small one needs no word once Wi-Fi is not asked for.
  other.setWifiOnly(false)
  await other.until('ready')
  other.close()
})

test('turned off, it stays off whatever ends meanwhile, and keeps what it has', async () => {
  const app = await startApp({isFresh: true})
  app.preview.downloadMs = 30
  app.ensureStarted()
  await vi.waitFor(() => expect(app.getEngine().progress?.bytes).toBeGreaterThan(0))
  app.setOff(true)
  // Long enough for the held download to come to rest, which must not overwrite 'off'.
  await new Promise(resolve => setTimeout(resolve, 80))
  expect(app.getEngine().status).toBe('off')
  expect(app.memoryFiles.size).toBe(1)
  expect(await app.ask({words: 'goats'})).toMatchObject({reason: 'turned off'})
  app.setOff(false)
  await app.until('ready')
  expect(app.getEngine().log).toContain('resuming Sandbox pro')
  app.close()
})

test('turned off and on while a download starts, it is on', async () => {
  const app = await startApp({isFresh: true, wifi: false})
  app.ensureStarted()
  await app.until('waiting-wifi')
  // Not awaited, so both switches fall into the start. The first sets 'off' at once; the second
  // settles only after `untilIdle`, and has to lead out of it.
  void app.startDownload()
  app.setOff(true)
  app.setOff(false)
  await app.until('waiting-wifi')
  app.close()
})

test('a newer model takes the place of one in memory', async () => {
  const app = await startApp({isFresh: true})
  app.ensureStarted()
  await app.until('ready')
  app.close()

  const {models} = await (await fetch(sandbox.settings.MODEL_MANIFEST_URL)).json()
  const newer = models.map((spec: object) => ({...spec, version: '2'}))
  // The delay lets the restarted app answer with version 1 from the kept list first. When the new
  // list comes, the keys differ and `settle` releases the loaded model: hence two loads.
  sandbox.faults.next(MANIFEST, {delayMs: 300, body: {models: newer}})
  const again = await startApp()
  expect(await again.ask({words: 'goats'})).toMatchObject({from: 'local'})
  await vi.waitFor(() => expect(again.getEngine().installed?.version).toBe('2'))
  expect(await again.ask({words: 'sheep'})).toMatchObject({from: 'local'})
  expect(again.preview.model?.loads).toBe(2)
  again.close()
})

test('the memory is given back in the background, after the answer', async () => {
  const app = await startApp({isFresh: true})
  app.ensureStarted()
  await app.until('ready')
  // Stretches the answer, so that the app goes to the background in the middle of it.
  app.preview.model!.msEach = 100
  const answer = app.ask({words: 'goats'})
  await vi.waitFor(() => expect(app.getEngine().busy).toBe(true))
  app.preview.appState.set('background')
  expect((await answer).text).toBe('Grass, mostly.')
  // 'active' may come only after this: `releaseModel` asks again, once the answer has ended,
  // whether the app is still in the background, and would keep the model.
  await vi.waitFor(() => expect(app.getEngine().loaded).toBe(false))
  app.preview.appState.set('active')
  expect(await app.ask({words: 'goats'})).toMatchObject({from: 'local'})
  expect(app.preview.model?.loads).toBe(2)
  // A memory warning releases the model in the foreground too, as it passes no condition.
  app.preview.memoryWarnings.set(1)
  await vi.waitFor(() => expect(app.getEngine().loaded).toBe(false))
  app.close()
})

test('a phone without a runtime asks the backend, and nobody sees an error', async () => {
  const app = await startApp({isFresh: true})
  app.preview.model = undefined
  expect(await app.ask({words: 'goats'})).toMatchObject({reason: 'model unsupported'})
  expect(app.getEngine()).toMatchObject({status: 'unsupported', error: null})
  // Without a tier `readModels` returns before it fetches anything.
  expect(requestsTo(MANIFEST)).toEqual([])
  app.close()
})
