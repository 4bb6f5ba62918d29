import {QueryClient} from '@tanstack/react-query'
import {afterAll, beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {startSandbox} from '../../../../sandbox/server'
import {callsTo} from '../../../../sandbox/test-calls'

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
    ...{path: `${path}-${width}`, mime: 'image/jpeg', size: 1, width, height: width},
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
const {storyOnItsWay} = await import('../on-its-way')
const {publishStory} = await import('./publish')

const STORIES = '/api/v1/stories'
const token = await callsTo(sandbox).backendToken('amina')
afterAll(() => sandbox.close())
function changeAccount() {
  resetAccountData()
  getMirvakApiClient().setAuth(sandbox.accounts.amina.did, token)
}
beforeEach(() => {
  changeAccount()
  sandbox.faults.clear()
  sandbox.requests.length = 0
  Object.assign(phone, {sent: [], dropped: [], shrunk: []})
})

const made = () =>
  sandbox.requests
    .filter(({path, method}) => path === STORIES && method === 'POST')
    .map(({body}) => body as Record<string, unknown>)
const publish = (uri: string, mediaType: 'image' | 'video', isTaken = true) =>
  publishStory(new QueryClient(), {uri, mediaType, isTaken, words: {text: uri}})
const isOver = () => expect.poll(storyOnItsWay.get).toBeNull()
const hasFailed = () => expect.poll(() => storyOnItsWay.get()?.hasFailed).toBe(true)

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

test('nothing goes out under another account, nor what was discarded', async () => {
  const held = sandbox.faults.hold('/storage/*')
  publish('photo', 'image')
  await held.arrived
  changeAccount()
  held.letGo()
  sandbox.faults.next('/storage/*', {method: 'PUT', status: 403})
  publish('second', 'image')
  await hasFailed()
  storyOnItsWay.get()!.discard()
  expect(storyOnItsWay.get()).toBeNull()
  expect(phone.dropped).toContain('second')
  publish('third', 'image')
  await isOver()
  expect(made().map(({text}) => text)).toEqual(['third'])
})
