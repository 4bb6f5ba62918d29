import {i18n} from '@lingui/core'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'
import {callsTo} from '../../../../sandbox/test-calls'

const phone = vi.hoisted(() => ({lost: [] as string[], sent: [] as string[][]}))
vi.mock('@/platform/files', () => ({
  isFileThere: async (uri: string) => !phone.lost.includes(uri),
}))
vi.mock('@/platform/video-files', () => ({
  async sendFile(url: string, uri: string, {method, headers}: RequestInit) {
    phone.sent.push([uri, (headers as Record<string, string>)['Content-Type']!])
    const {status} = await fetch(url, {method, headers, body: 'film'})
    return {status, body: ''}
  },
}))
vi.mock('@/platform/cached-files', () => ({
  downloadToCache: vi.fn(async (_url: string, path: string) => `file:///cache/${path}`),
  removeCached: vi.fn(),
}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
const {STORAGE_URL} = sandbox.settings

const {VOICE_OVER} = await import('@/lib/video-editor/sound-entries')
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {logger} = await import('@/logger')
const {downloadToCache} = await import('@/platform/cached-files')
const {DownloadError} = await import('@/platform/download-error')
const editor = await import('../store')
const {exportVideo} = await import('./export')
const {finishVideo} = await import('./finish')

i18n.loadAndActivate({locale: 'en', messages: {}})
const {did} = sandbox.accounts.amina
getMirvakApiClient().setAuth(did, await callsTo(sandbox).backendToken('amina'))
afterAll(() => sandbox.close())

const RENDER = '/api/v1/video/render'
const wait = globalThis.setTimeout
beforeEach(() => {
  vi.spyOn(logger, 'info').mockReturnValue()
  // Nobody waits between two looks at a job.
  vi.spyOn(globalThis, 'setTimeout').mockImplementation(((
    done: () => void,
    ms?: number,
    ...more: []
  ) => wait(done, ms === 2000 ? 0 : ms, ...more)) as typeof setTimeout)
  phone.lost = []
  phone.sent = []
  sandbox.requests.length = 0
  editor.openEditor()
})
afterEach(() => {
  vi.restoreAllMocks()
  sandbox.faults.clear()
})

/** A job whose answers these are, one after the other; the last one stays. */
function job(...answers: object[]) {
  for (const [index, data] of answers.entries()) {
    const times = index === answers.length - 1 ? Number.POSITIVE_INFINITY : 1
    sandbox.faults.next(`${RENDER}/*-*`, {body: {success: true, data}, times, method: 'GET'})
  }
}
const DONE = {status: 'completed', url: 'https://cdn.test/made.mp4'}
const run = (keys?: Map<string, string>) => {
  const told: [number, string][] = []
  const result = exportVideo(editor.getEditorState(), did, (...one) => told.push(one), keys)
  return {told, result}
}
const submitted = () =>
  sandbox.requests.find(({path, method}) => path === RENDER && method === 'POST')?.body as {
    composition: {tracks: {type: string; clips: Record<string, unknown>[]}[]}
    mediaKeys: Record<string, string>
  }

test('a file of two clips goes up once, and the renderer gets neither addresses nor titles', async () => {
  const film = 'file:///data/com.mirvak.app/cache/HOLIDAY.MOV'
  editor.addVideoClip(film, 4000, 1080, 1920)
  editor.addVideoClip(film, 4000, 1080, 1920)
  editor.addAudioClip('file:///data/com.mirvak.app/cache/abc', 'My tune', 9000)
  editor.addTextClip('Hello')
  const stored = `${STORAGE_URL}/storage/${did}/a%20b.jpg?x=1`
  editor.addImageClip(stored, 100, 100)
  job({status: 'processing', progress: 0}, {status: 'processing', progress: 50}, DONE)

  const {told, result} = run()
  expect(await result).toEqual({url: DONE.url, width: 1080, height: 1920})
  expect(phone.sent).toEqual([
    [film, 'video/quicktime'],
    ['file:///data/com.mirvak.app/cache/abc', 'video/mp4'],
  ])
  expect(told).toEqual([
    [0, 'Preparing export...'],
    [10, 'Uploading media 1/4...'],
    [20, 'Uploading media 2/4...'],
    [30, 'Uploading media 3/4...'],
    [40, 'Uploading media 4/4...'],
    [42, 'Building composition...'],
    [45, 'Submitting render job...'],
    [46, 'Rendering video...'],
    [45, 'Rendering video... 0%'],
    [73, 'Rendering video... 50%'],
    [100, 'Export complete!'],
  ])
  const {composition, mediaKeys} = submitted()
  const [one, two, picture] = composition.tracks[0]!.clips
  expect(one!.mediaKey).toMatch(/^storage\/did:plc:\w+\/[-\w]+\.mov$/)
  expect(two!.mediaKey).toBe(one!.mediaKey)
  expect(picture!.mediaKey).toBe(`storage/${did}/a b.jpg`)
  expect(Object.keys(mediaKeys)).toHaveLength(4)
  expect(JSON.stringify(composition)).not.toMatch(/file:|My tune/)
  expect(composition.tracks[2]!.clips[0]).toMatchObject({text: 'Hello', textStyle: {fontSize: 32}})
  expect(composition.tracks[2]!.clips[0]).not.toHaveProperty('mediaKey')
})

/** Five seconds of a film, and what can be done to it. */
const selected = () => editor.getEditorState().selectedClipId!
const addFilm = () => {
  editor.addVideoClip('file:///cache/film.mp4', 5000, 1080, 1920)
  return selected()
}
const cutFront = (id: string) => editor.trimClip(id, 1450, 5000)
const addSong = (title: string, ms = 60_000) =>
  editor.addAudioClip(`file:///cache/${title}.mp3`, title, ms)
const speakAt = (ms: number) => {
  editor.setCurrentTime(ms)
  editor.addAudioClip('file:///cache/voice.m4a', VOICE_OVER, 1000)
}
const writeAt = (ms: number) => {
  editor.setCurrentTime(ms)
  editor.addTextClip('Hello')
}

type Sent = [start: number, length: number, from: number]
test.each<[string, () => void, {pictures: Sent[]; sounds?: Sent[]; texts?: Sent[]}]>([
  [
    'cut at the front, with a song, a voice and a text: all move along',
    () => {
      const film = addFilm()
      addSong('song')
      speakAt(3000)
      writeAt(2000)
      cutFront(film)
    },
    {
      pictures: [[0, 3.55, 1.45]],
      sounds: [
        [0, 3.55, 1.45],
        [1.55, 1, 0],
      ],
      texts: [[0.55, 3, 0]],
    },
  ],
  [
    'cut first: a song begins with the first picture',
    () => {
      cutFront(addFilm())
      addSong('song')
    },
    {pictures: [[0, 3.55, 1.45]], sounds: [[0, 3.55, 0]]},
  ],
  [
    'split and moved apart, with a song and a text over the gap, and one behind the end',
    () => {
      const film = addFilm()
      addSong('song')
      writeAt(1000)
      editor.splitClipAtPlayhead(film, 2000)
      editor.moveClip(selected(), 3000)
      writeAt(5000)
    },
    {
      pictures: [
        [0, 2, 0],
        [2, 3, 2],
      ],
      sounds: [
        [0, 2, 0],
        [2, 3, 3],
      ],
      texts: [
        [1, 2, 0],
        [4, 1, 0],
      ],
    },
  ],
  [
    'at twice the speed and cut at both ends',
    () => {
      const film = addFilm()
      editor.updateClip(film, {speed: 2})
      editor.trimClip(film, 1000, 4000)
    },
    {pictures: [[0, 1.5, 1]]},
  ],
  [
    'at twice the speed, with a song, a voice and a text: what stands over a picture stays there',
    () => {
      const film = addFilm()
      addSong('song')
      speakAt(4000)
      writeAt(2000)
      editor.updateClip(film, {speed: 2})
    },
    {
      pictures: [[0, 2.5, 0]],
      sounds: [
        [0, 2.5, 0],
        [2, 0.5, 0],
      ],
      texts: [[1, 1.5, 0]],
    },
  ],
  [
    'with two songs that fit behind each other',
    () => {
      addFilm()
      addSong('one', 2000)
      addSong('two')
    },
    {
      pictures: [[0, 5, 0]],
      sounds: [
        [0, 2, 0],
        [2, 3, 0],
      ],
    },
  ],
  [
    'with a second song where the first fills it: it takes its place, under the voice',
    () => {
      addFilm()
      speakAt(2500)
      addSong('one')
      addSong('two', 4500)
      editor.moveClip(selected(), 0)
    },
    {
      pictures: [[0, 5, 0]],
      sounds: [
        [0, 4.5, 0],
        [2.5, 1, 0],
      ],
    },
  ],
])('what is sent of a film %s', async (_, make, {pictures, sounds = [], texts = []}) => {
  make()
  job(DONE)
  await run().result
  const sent = submitted().composition.tracks.map(({clips}) =>
    clips
      .map(({startMs, durationMs, trimStartMs}) =>
        [startMs, durationMs, trimStartMs].map(ms => Math.round(Number(ms)) / 1000),
      )
      .toSorted(([one = 0], [other = 0]) => one - other),
  )
  expect(sent).toEqual([pictures, sounds, texts, []])
  const clips = submitted().composition.tracks.flatMap(track => track.clips)
  expect(new Set(clips.map(({id}) => id)).size).toBe(clips.length)
  expect(clips.filter(({type, mediaKey}) => type !== 'text' && !mediaKey)).toEqual([])
})

test('a file from elsewhere on the web is copied, and an effect has none', async () => {
  const told = vi.spyOn(logger, 'warn').mockReturnValue()
  editor.addAudioClip(`${STORAGE_URL}/api/v1/sounds/lute/stream`, 'Lute', 1000)
  editor.addAudioClip('mirvak://effects/boing', 'Boing', 1000)
  job(DONE)
  await run().result
  expect(phone.sent).toEqual([[expect.stringMatching(/^file:\/\/\/cache\//), 'video/mp4']])
  expect(Object.keys(submitted().mediaKeys)).toHaveLength(1)
  expect(told).toHaveBeenCalledWith('Skipping unresolvable mirvak:// media for export', {
    clipId: expect.any(String),
    uri: 'mirvak://effects/boing',
  })
})

test('a second try sends only what is not there yet, and no log has a prepared address', async () => {
  const logged = vi.spyOn(logger, 'error').mockReturnValue()
  const files = ['one', 'two', 'three'].map(name => `file:///cache/${name}.mp4`)
  for (const uri of files) editor.addVideoClip(uri, 1000, 100, 100)
  const keys = new Map()
  phone.lost = [files[2]!]
  await expect(run(keys).result).rejects.toThrow(
    'Failed to upload media: Local file not found: file:///cache/three.mp4',
  )
  phone.lost = []
  sandbox.faults.next('/storage/*', {status: 403, method: 'PUT'})
  await expect(run(keys).result).rejects.toThrow(
    'Failed to upload media: S3 upload failed with status 403',
  )
  job(DONE)
  await run(keys).result
  expect(phone.sent.map(([uri]) => uri)).toEqual([files[0], files[1], files[2], files[2]])
  expect(
    JSON.stringify([...logged.mock.calls, ...vi.mocked(logger.info).mock.calls]),
  ).not.toContain('signature')
})

test.each([
  ['a job that failed', {status: 'failed', error: 'Too long'}, 'Render failed: Too long'],
  ['one without a reason', {status: 'failed'}, 'Render failed: Unknown error'],
  ['one that never ends', {status: 'completed'}, 'Render timed out — please try again'],
])('%s ends the export', async (_, answer, message) => {
  job(answer)
  await expect(run().result).rejects.toThrow(message)
})

const countJobs = () =>
  sandbox.requests.filter(({path, method}) => path === RENDER && method === 'POST').length

test('a look that fails makes no second job of the same cut; one that failed is made anew', async () => {
  editor.addTextClip('Hello')
  for (const status of [0, 429, 503]) {
    sandbox.faults.next(`${RENDER}/*-*`, {...(status ? {status} : {drop: true}), method: 'GET'})
    await expect(run().result).rejects.toMatchObject({status})
  }
  const failed = {success: true, data: {status: 'failed', error: 'fetch failed'}}
  sandbox.faults.next(`${RENDER}/*-*`, {body: failed, method: 'GET'})
  await expect(run().result).rejects.toThrow('Render failed')
  expect(countJobs()).toBe(1)
  job(DONE)
  await run().result
  expect(countJobs()).toBe(2)
})

test('nor does a download that broke off, unless the file is gone', async () => {
  editor.addTextClip('Hello')
  job({status: 'completed', url: `${STORAGE_URL}/storage/${did}/made.mp4`})
  for (const error of [new DownloadError(), new DownloadError(503), new DownloadError(404)]) {
    vi.mocked(downloadToCache).mockRejectedValueOnce(error)
    expect(await finishVideo(did)).toBeUndefined()
  }
  expect(countJobs()).toBe(1)
  expect(await finishVideo(did)).toBeDefined()
  expect(countJobs()).toBe(2)
})

test('a job that the backend can’t tell of twice in a row is made anew', async () => {
  editor.addTextClip('Hello')
  const look = (answer: object) => sandbox.faults.next(`${RENDER}/*-*`, {...answer, method: 'GET'})
  const working = {body: {success: true, data: {status: 'processing'}}}
  for (const answer of [{status: 503}, working, {status: 503}, {status: 500}]) look(answer)
  for (const status of [503, 503, 500]) await expect(run().result).rejects.toMatchObject({status})
  expect(countJobs()).toBe(1)
  job(DONE)
  await run().result
  expect(countJobs()).toBe(2)
})

test('what still goes up as others come to the phone is not made in their name', async () => {
  editor.addVideoClip('file:///cache/film.mp4', 5000, 1080, 1920)
  const held = sandbox.faults.hold('/storage/*', {method: 'PUT'})
  const {result} = run()
  await held.arrived
  const client = getMirvakApiClient()
  const token = client.getJwtToken()!
  client.setAuth(sandbox.accounts.lea.did, await callsTo(sandbox).backendToken('lea'))
  held.letGo()
  await expect(result).rejects.toMatchObject({code: 'ACCOUNT_SWITCH_ABORT'})
  expect(countJobs()).toBe(0)
  client.setAuth(did, token)
})

test('a refusal under status 200 is one', async () => {
  sandbox.faults.next(RENDER, {body: {success: false, error: {message: 'Not today'}}})
  await expect(run().result).rejects.toThrow('Not today')
})

test('a video that nobody touched goes on as it came, unless it got another format', async () => {
  const film = {uri: 'file:///cache/one.mp4', durationMs: 4000, width: 480, height: 854}
  editor.openEditor(film)
  expect(await finishVideo(did)).toEqual({uri: film.uri, width: 480, height: 854})
  editor.setCanvasSize(1080, 1080)
  job({status: 'completed', url: `${STORAGE_URL}/storage/${did}/made.mp4`})
  expect(await finishVideo(did)).toMatchObject({
    uri: expect.stringMatching(/^file:\/\/\/cache\/.*\.mp4$/),
    width: 1080,
  })
})

test('nothing comes of an export whose editor was closed, and the next one begins at 0', async () => {
  editor.addImageClip('file:///cache/one.jpg', 100, 100)
  const held = sandbox.faults.hold(RENDER)
  const first = finishVideo(did)
  await held.arrived
  expect(editor.getEditorState()).toMatchObject({isExporting: true, exportProgress: 45})
  editor.openEditor()
  job({status: 'completed', url: `${STORAGE_URL}/storage/${did}/made.mp4`})
  held.letGo()
  expect(await first).toBeUndefined()
  expect(editor.getEditorState()).toMatchObject({isExporting: false, exportProgress: 0})
})

test('a finished video is taken from the storage alone, and a failure can be read', async () => {
  editor.addImageClip('file:///cache/one.jpg', 100, 100)
  job({status: 'completed', url: 'https://elsewhere.test/storage/made.mp4'})
  expect(await finishVideo(did)).toBeUndefined()
  expect(editor.getEditorState()).toMatchObject({isExporting: false})
  expect(editor.getEditorState().exportError).toBeTruthy()
})
