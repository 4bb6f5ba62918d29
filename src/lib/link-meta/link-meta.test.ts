/*
 * Tests link previews, GIF descriptions and short links against real HTTP servers on this machine.
 * One server plays the metadata proxy for the whole run and notes which pages it was asked for, so
 * a test can also tell that no request was made. The others live for a single test.
 */
import {createServer, type RequestListener} from 'node:http'
import type {AddressInfo} from 'node:net'
import {afterEach, beforeAll, expect, test, vi} from 'vitest'
import {createGIFDescription, parseAltFromGIFDescription} from './gif-description'
import {getLikelyType, LikelyType} from './likely-type'
import type {getLinkMeta as GetLinkMeta} from './link-meta'
import {resolveShortLink} from './short-links'

const open = new Set<ReturnType<typeof createServer>>()
// Connections are cut by force, because one of the servers below never answers and would keep its
// own open.
afterEach(() => {
  for (const server of open) server.closeAllConnections()
  open.clear()
})

async function serve(answer: RequestListener) {
  const server = createServer(answer)
  open.add(server)
  // Port 0 lets the system pick a free one, which is read from the server afterwards.
  await new Promise<void>(done => server.listen(0, done))
  return `http://localhost:${(server.address() as AddressInfo).port}`
}

const json =
  (status: number, body: object) => (_: unknown, reply: Parameters<RequestListener>[1]) =>
    reply.writeHead(status, {'content-type': 'application/json'}).end(JSON.stringify(body))

const asked: string[] = []
/**
 * What the proxy knows, by the address it is asked for. The GIF is listed under its giphy.com
 * page, though the test hands in the address of its media file.
 */
const pages: Record<string, object> = {
  'https://cats.example/about': {error: '', title: 'Cats', description: 'All of them', image: 'i'},
  'https://giphy.com/gifs/abc': {error: '', title: 'A cat'},
  'https://gone.example/': {error: 'No such page'},
}
let getLinkMeta: typeof GetLinkMeta

beforeAll(async () => {
  const proxy = await serve((request, reply) => {
    const page = new URL(request.url ?? '', 'http://proxy').searchParams.get('url') ?? ''
    asked.push(page)
    json(200, pages[page] ?? {error: ''})(request, reply)
  })
  // Takes the proxy out of the set, or the first afterEach would cut its connections.
  open.clear()
  // The setting must stand before link-meta is loaded. Hence the import at run time, after a reset
  // that drops any copy loaded earlier; at the top of the file only its type is imported.
  globalThis.__MIRVAK_SETTINGS__ = {LINK_META_URL: proxy}
  vi.resetModules()
  getLinkMeta = (await import('./link-meta')).getLinkMeta
})

const agent = {serviceUrl: new URL('https://pds.example')}

test.each([
  ['https://cats.example/about', {title: 'Cats', description: 'All of them', image: 'i'}, true],
  ['https://media2.giphy.com/media/abc/200.webp', {title: 'A cat'}, true],
  ['https://gone.example/', {error: 'Error: No such page', likelyType: LikelyType.HTML}, true],
  ['https://zudi.test/start/lea.example/3k', {likelyType: LikelyType.HTML}, true],
  ['https://zudi.test/profile/lea.example', {likelyType: LikelyType.AtpData}, false],
  ['https://cats.example/cat.JPG', {likelyType: LikelyType.Image}, false],
  ['cats', {error: 'Invalid URL', likelyType: LikelyType.Other, url: 'cats'}, false],
])('%s is described', async (address, meta, isAsked) => {
  // Emptied in place, since the proxy's handler writes to this same array.
  asked.length = 0
  expect(await getLinkMeta(agent, address)).toMatchObject(meta)
  expect(asked).toHaveLength(isAsked ? 1 : 0)
})

test.each([
  ['https://a.example/', LikelyType.HTML],
  ['https://a.example/b.php?c.png', LikelyType.HTML],
  ['https://a.example/b.whatever', LikelyType.HTML],
  ['https://a.example/b.', LikelyType.HTML],
  ['https://a.example/b.mp3', LikelyType.Audio],
  ['https://a.example/b.pdf', LikelyType.Other],
  ['no address', LikelyType.Other],
])('%s leads to type %s', (address, type) => {
  expect(getLikelyType(address)).toBe(type)
})

test('a GIF keeps whether a person described it', () => {
  for (const [alt, read] of [
    [' A cat ', {isPreferred: true, alt: 'A cat'}],
    ['  ', {isPreferred: false, alt: 'Dancing'}],
  ] as const) {
    expect(parseAltFromGIFDescription(createGIFDescription('Dancing', alt))).toEqual(read)
  }
  // The marks are told apart by their capitals, so one in small letters is plain text and stays in
  // the description.
  const lower = 'alt: a cat'
  expect(parseAltFromGIFDescription(lower)).toEqual({isPreferred: false, alt: lower})
})

test('a short link that tells no address, or only a dangerous one, stays as it is', async () => {
  const long = 'https://cats.example/'
  const good = await serve(json(200, {url: long}))
  expect(await resolveShortLink(good)).toBe(long)
  // In turn: an error status despite a good address, a script instead of a web address, no
  // address, and a server that stays silent, where resolveShortLink has to give up by itself.
  for (const answer of [
    json(404, {url: long}),
    json(200, {url: 'javascript:alert(1)'}),
    json(200, {}),
    () => {},
  ]) {
    const link = await serve(answer)
    expect(await resolveShortLink(link)).toBe(link)
  }
})
