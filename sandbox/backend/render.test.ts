import {readFile} from 'node:fs/promises'
import {afterAll, expect, test} from 'vitest'
import {Mediabunny} from '../outside/mediabunny'
import {startSandbox} from '../server'
import {callsTo} from '../test-calls'

const {ALL_FORMATS, BufferSource, Input} = Mediabunny
const PATH = '/api/v1/video/render'

const sandbox = await startSandbox({port: 0})
afterAll(() => sandbox.close())
const {ask, backendToken} = callsTo(sandbox)
const token = await backendToken('amina')
const {did} = sandbox.accounts.amina

const contentType = 'video/mp4'
async function store(name: string) {
  const body = {did, extension: 'mp4', contentType}
  const {data} = await ask(`${PATH}/presign-upload`, {token, body})
  const bytes = await readFile(new URL(`../films/${name}.mp4`, import.meta.url))
  const put = (type: string) =>
    fetch(data.uploadUrl, {method: 'PUT', headers: {'content-type': type}, body: bytes})
  expect((await put('text/html')).status).toBe(403)
  expect((await put(contentType)).status).toBe(200)
  return data.key as string
}

type Part = [key: string | undefined, from: number, to: number]
async function make(parts: Part[]) {
  const clips = parts.map(([mediaKey, from, to], index) => ({
    id: `clip-${index}`,
    type: 'video',
    startMs: index,
    durationMs: to - from,
    trimStartMs: from,
    trimEndMs: to,
    mediaKey,
  }))
  // The list need not be in the order of time.
  const tracks = [{id: 'video', type: 'video', clips: clips.toReversed()}]
  const composition = {width: 1080, height: 1920, fps: 30, tracks}
  const {data} = await ask(PATH, {token, body: {composition, mediaKeys: {}}})
  const look = async () => (await ask(`${PATH}/${data.jobId}`, {token})).data
  expect((await look()).progress).toBe(50)
  return look()
}

test('a render joins the parts of films, as long as they were cut', async () => {
  const [sea, lamp] = [await store('sea-noon'), await store('lamp')]
  const {status, url} = await make([
    [sea, 3000, 6000],
    [lamp, 0, 1500],
    [sea, 0, 1000],
  ])
  expect(status).toBe('completed')
  const film = new Uint8Array(await (await fetch(url)).arrayBuffer())
  const input = new Input({formats: ALL_FORMATS, source: new BufferSource(film)})
  const length = await (await input.getPrimaryVideoTrack())!.computeDuration()
  expect(length).toBeCloseTo(5.5, 0)
  expect(await input.getPrimaryAudioTrack()).toBeTruthy()
})

test('of films that differ in size the last part stands alone', async () => {
  const [wide, tall] = [await store('harbour-dusk'), await store('sea-noon')]
  const {url} = await make([
    [wide, 0, 3000],
    [tall, 1000, 3000],
  ])
  const film = new Uint8Array(await (await fetch(url)).arrayBuffer())
  const input = new Input({formats: ALL_FORMATS, source: new BufferSource(film)})
  const picture = (await input.getPrimaryVideoTrack())!
  expect(await picture.computeDuration()).toBeCloseTo(2, 0)
  expect(picture.codedHeight).toBeGreaterThan(picture.codedWidth)
})

test('what can not be joined fails with a reason', async () => {
  expect(await make([[undefined, 0, 1000]])).toMatchObject({
    status: 'failed',
    error: 'There is no video in it',
  })
})

test('nobody reaches the files of another account', async () => {
  const key = await store('cat')
  const other = await backendToken('youssef')
  const body = {did, extension: 'mp4', contentType}
  expect((await ask(`${PATH}/presign-upload`, {token: other, body})).status).toBe(403)
  const tracks = [{id: 'video', type: 'video', clips: []}]
  const composition = {width: 1, height: 1, fps: 30, tracks}
  const render = {composition, mediaKeys: {one: key}}
  expect((await ask(PATH, {token: other, body: render})).status).toBe(403)
})
