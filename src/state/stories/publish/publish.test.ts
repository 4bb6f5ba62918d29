import {i18n} from '@lingui/core'
import {afterAll, beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import type {SessionAccount} from '@/state/persisted'
import {startSandbox} from '../../../../sandbox/server'
import {callsTo} from '../../../../sandbox/test-calls'

i18n.loadAndActivate({locale: 'en', messages: {}})

const phone = vi.hoisted(() => ({
  sent: [] as string[],
  dropped: [] as string[],
  shrunk: [] as number[],
}))
vi.mock('@/platform/photos', () => ({
  readImage: async (path: string) => ({
    path,
    mime: 'image/jpeg',
    size: 1,
    width: 3000,
    height: 4000,
  }),
  encodeImage: async (path: string, {width}: {width: number}) => ({
    path: `${path}-${width}`,
    mime: 'image/jpeg',
    size: 1,
    width,
    height: width,
  }),
  dropImage: (path: string) => phone.dropped.push(path),
}))
vi.mock('@/platform/video-files', () => ({
  measureVideo: async () => ({extension: 'mp4', size: 9, width: 9, height: 16, duration: 2500}),
  shrinkVideo: async (uri: string, {minimumFileSize}: {minimumFileSize: number}) => {
    phone.shrunk.push(minimumFileSize)
    return uri
  },
  firstFrame: async (uri: string) => ({path: `${uri}-frame`, width: 9, height: 16}),
  copyToCache: async (uri: string) => uri,
  async sendFile(url: string, uri: string, {method, headers}: RequestInit) {
    phone.sent.push(uri)
    const {status} = await fetch(url, {method, headers, body: 'file'})
    return {status, body: ''}
  },
}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {currentAccount} = await import('@/state/session/current-account')
const {storyOnItsWay} = await import('../on-its-way')
const {publishStory} = await import('./publish')
const {forgetStories, keepStories, keptStories} = await import('./kept')

const STORIES = '/api/v1/stories'
const tokens = {
  amina: await callsTo(sandbox).backendToken('amina'),
  karim: await callsTo(sandbox).backendToken('karim'),
}
const {amina, karim} = sandbox.accounts
afterAll(() => sandbox.close())
/** As the session does it. */
function enter(name?: keyof typeof tokens) {
  resetAccountData()
  const {did} = name ? sandbox.accounts[name] : {}
  if (name) getMirvakApiClient().setAuth(did!, tokens[name])
  currentAccount.set(did ? ({did} as SessionAccount) : undefined)
}
beforeEach(() => {
  for (const {did} of [amina, karim]) forgetStories(did)
  enter()
  enter('amina')
  sandbox.faults.clear()
  sandbox.requests.length = 0
  Object.assign(phone, {sent: [], dropped: [], shrunk: []})
})

const made = () =>
  sandbox.requests
    .filter(({path, method}) => path === STORIES && method === 'POST')
    .map(({body}) => body as Record<string, unknown>)
const publish = (uri: string, mediaType: 'image' | 'video', isTaken = true) =>
  publishStory({uri, mediaType, isTaken, words: {text: uri}})
const isOver = () => expect.poll(storyOnItsWay.get).toBeNull()
const hasFailed = () => expect.poll(() => storyOnItsWay.get()?.failed).toBe(1)

test('a second try sends only what is not there yet, and makes no second story', async () => {
  sandbox.faults.next('/storage/*', {method: 'PUT', status: 403})
  publish('photo', 'image')
  await hasFailed()
  expect(made()).toEqual([])
  sandbox.faults.next(STORIES, {method: 'POST', lose: true})
  storyOnItsWay.get()!.retry()
  await expect.poll(() => made().length).toBe(1)
  await hasFailed()
  storyOnItsWay.get()!.retry()
  await isOver()
  expect(phone.sent).toEqual(['photo-1080', 'photo-1080'])
  expect(made()[1]).toEqual(made()[0])
  expect(phone.dropped.sort()).toEqual(['photo', 'photo-1080'])
})

test('whoever is asked about one story discards no other that fails meanwhile', async () => {
  sandbox.faults.next('/storage/*', {method: 'PUT', status: 403})
  publish('first', 'image')
  await hasFailed()
  const {discard} = storyOnItsWay.get()!
  sandbox.faults.next('/storage/*', {method: 'PUT', status: 403})
  publish('second', 'image')
  await expect.poll(() => storyOnItsWay.get()?.failed).toBe(2)
  discard()
  expect(phone.dropped).toContain('first')
  expect(keptStories(amina.did)).toMatchObject([{story: {uri: 'second'}}])
})

test('a video of the library is made anew however small it is, and stays where it was', async () => {
  publish('taken', 'video')
  publish('picked', 'video', false)
  await isOver()
  expect(phone.shrunk).toEqual([25, 0])
  expect(phone.dropped).not.toContain('picked')
  expect(made()).toMatchObject([
    {text: 'taken', duration: 2.5, thumbnailKey: expect.any(String)},
    {text: 'picked'},
  ])
})

test('others have their turn: nothing goes out in their name, and all is there for its author', async () => {
  sandbox.faults.next('/storage/*', {method: 'PUT', status: 403})
  publish('failed', 'image')
  await hasFailed()
  const held = sandbox.faults.hold('/storage/*')
  publish('on its way', 'image')
  await held.arrived
  enter('karim')
  held.letGo()
  expect(storyOnItsWay.get()).toBeNull()
  publish('of another', 'image')
  await isOver()
  expect(phone.dropped).toEqual(['of another', 'of another-1080'])

  enter('amina')
  expect(storyOnItsWay.get()?.failed).toBe(1)
  await expect.poll(() => made().map(({text}) => text)).toEqual(['of another', 'on its way'])
  storyOnItsWay.get()!.discard()
  expect(phone.dropped).toContain('failed')
  await isOver()
})

test('the end of the app breaks nothing off, but nothing old or broken goes out unasked', async () => {
  const ended = (uri: string, at: number) => ({
    requestKey: uri,
    at,
    hasFailed: false,
    story: {uri, mediaType: 'image' as const, isTaken: true, words: {text: uri}},
  })
  const old = ended('old', Date.now() - 25 * 3600_000)
  // It may be what ends the app.
  const broken = {...ended('broken', Date.now()), breaks: 3}
  keepStories(karim.did, [ended('new', Date.now()), old, broken])
  enter('karim')
  await expect.poll(() => made().map(({text}) => text)).toEqual(['new'])
  await expect
    .poll(() => keptStories(karim.did))
    .toMatchObject([{story: {uri: 'old'}}, {story: {uri: 'broken'}}])
  expect(storyOnItsWay.get()?.failed).toBe(2)
  // Whoever signs out leaves nothing.
  forgetStories(karim.did)
  enter()
  expect([storyOnItsWay.get(), phone.dropped.includes('old')]).toEqual([null, true])
})
