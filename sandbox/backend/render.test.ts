import {readFile} from 'node:fs/promises'
import {afterAll, expect, test} from 'vitest'
import {Mediabunny} from '../outside/mediabunny'
import {startSandbox} from '../server'
import {callsTo} from '../test-calls'

const {ALL_FORMATS, BufferSource, EncodedPacketSink, Input} = Mediabunny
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

type Part = [key: string | undefined, from: number, to: number, at: number, more?: object]
const clipsOf = (parts: Part[], type: string) =>
  parts.map(([mediaKey, from, to, at, more], index) => ({
    id: `${type}-${index}`,
    type,
    startMs: at,
    durationMs: to - from,
    trimStartMs: from,
    trimEndMs: to,
    mediaKey,
    ...more,
  }))

async function make(films: Part[], sounds: Part[] = []) {
  const tracks = [
    // The list need not be in the order of time.
    {id: 'video', type: 'video', clips: clipsOf(films, 'video').toReversed()},
    {id: 'audio', type: 'audio', clips: clipsOf(sounds, 'audio')},
  ]
  const composition = {width: 1080, height: 1920, fps: 30, tracks}
  const {data} = await ask(PATH, {token, body: {composition, mediaKeys: {}}})
  const look = async () => (await ask(`${PATH}/${data.jobId}`, {token})).data
  expect((await look()).progress).toBe(50)
  return look()
}

async function tracksOf(url: string) {
  const film = new Uint8Array(await (await fetch(url)).arrayBuffer())
  const input = new Input({formats: ALL_FORMATS, source: new BufferSource(film)})
  const picture = await input.getPrimaryVideoTrack()
  const sound = await input.getPrimaryAudioTrack()
  return {picture: picture!, sound}
}

test('a render joins the parts of films, each in its place and as long as it was cut', async () => {
  const sea = await store('sea-noon')
  const lamp = await store('lamp')
  const {status, url} = await make([
    [sea, 3000, 6000, 1000],
    [lamp, 0, 1500, 4000],
    [sea, 0, 1000, 5500, {filter: 'warm'}],
  ])
  expect(status).toBe('completed')
  const {picture, sound} = await tracksOf(url)
  expect(await picture.getFirstTimestamp()).toBeCloseTo(1, 1)
  expect(await picture.computeDuration()).toBeCloseTo(6.5, 1)
  expect(await sound?.getFirstTimestamp()).toBeCloseTo(1, 1)
  expect(sandbox.renders.at(-1)).toEqual(['video-2: filter'])
})

test('a film that is cut in its front begins with the picture of the cut', async () => {
  const sea = await store('sea-noon')
  const {url} = await make([[sea, 1450, 4000, 0]])
  const {picture} = await tracksOf(url)
  const pictures = []
  for await (const {timestamp} of new EncodedPacketSink(picture).packets()) pictures.push(timestamp)
  // Those before it are needed to draw it, and are over before the film begins.
  expect(pictures.filter(time => time < 0).length).toBeGreaterThan(20)
  expect(pictures.find(time => time >= 0)).toBe(0)
  expect(pictures.at(-1)).toBeCloseTo(2.5, 1)
  expect(pictures).toEqual([...new Set(pictures)].toSorted((one, other) => one - other))
})

test('an added sound is heard in its place, in that of the film’s own', async () => {
  const sea = await store('sea-noon')
  const lute = await store('lute')
  const {url} = await make([[sea, 0, 4000, 0, {volume: 0}]], [[lute, 1000, 3000, 1500]])
  const {sound} = await tracksOf(url)
  expect(await sound?.getFirstTimestamp()).toBeCloseTo(1.5, 1)
  expect(await sound?.computeDuration()).toBeCloseTo(3.5, 1)
  expect(sandbox.renders.at(-1)).toEqual([])
  await make([[sea, 0, 4000, 0]], [[lute, 1000, 3000, 1500]])
  expect(sandbox.renders.at(-1)).toEqual(['video-0: sound under audio-0'])
})

test('of films that differ in size the last part stands alone', async () => {
  const wide = await store('harbour-dusk')
  const tall = await store('sea-noon')
  const {url} = await make([
    [wide, 0, 3000, 0],
    [tall, 1000, 3000, 3000],
  ])
  const {picture} = await tracksOf(url)
  expect(await picture.getFirstTimestamp()).toBeCloseTo(0, 2)
  expect(await picture.computeDuration()).toBeCloseTo(2, 0)
  expect(picture.codedHeight).toBeGreaterThan(picture.codedWidth)
  expect(sandbox.renders.at(-1)).toEqual(['video-0: size'])
})

test('what can not be joined fails with a reason', async () => {
  expect(await make([[undefined, 0, 1000, 0]])).toMatchObject({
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
