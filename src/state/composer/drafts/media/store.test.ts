import {beforeEach, expect, test, vi} from 'vitest'
import {addTransport} from '@/logger'
import * as store from './store'
import {disk} from './testing'

vi.mock('@/platform/kept-files', () => import('./testing'))

const FILM = 'video:video/mp4:abcdefghijklmnopqrstu.mp4'
const PICTURE = 'image:ABCDEFGHIJKLMNOPQRSTU'

const logged: string[] = []
addTransport((level, _, message) => logged.push(`${level} ${message}`))

beforeEach(() => {
  disk.files.clear()
  store.clearMediaCache()
  logged.length = 0
})

test('a film lies in one flat file and is found again after a new start', async () => {
  await store.saveMediaToLocal(FILM, '/cache/film.mp4')
  const [name] = disk.files.keys()
  expect(name).not.toMatch(/[/:]/)
  store.clearMediaCache()
  expect(store.mediaExists(FILM)).toBe(false)
  await store.ensureMediaCachePopulated()
  expect(store.mediaExists(FILM)).toBe(true)
  expect(await store.loadMediaFromLocal(FILM)).toContain(name)
})

test.each([
  ['/cache/a.jpg', 'file:///cache/a.jpg'],
  ['file:///cache/a.jpg', 'file:///cache/a.jpg'],
  ['content://media/1', 'content://media/1'],
])('%s is copied from %s', async (given, source) => {
  await store.saveMediaToLocal(PICTURE, given)
  expect([...disk.files.values()]).toEqual([source])
})

test('a name from the network can neither read nor delete anything else', async () => {
  await store.saveMediaToLocal(PICTURE, '/a.jpg')
  for (const name of ['', '.', '..', 'image%3AABC', 'image:../..', 'video:video/mp4:../x.mp4']) {
    disk.files.set(encodeURIComponent(name), 'not ours')
    await store.deleteMediaFromLocal(name)
    await expect(store.loadMediaFromLocal(name)).rejects.toThrow(`Media file not found: ${name}`)
    await expect(store.saveMediaToLocal(name, '/b.jpg')).rejects.toThrow()
  }
  expect(disk.files.size).toBe(7)
  expect([...disk.files.values()]).not.toContain('file:///b.jpg')
})

test('a folder that can not be read is not read again and again', async () => {
  await store.saveMediaToLocal(PICTURE, '/a.jpg')
  store.clearMediaCache()
  disk.isUnreadable = true
  await store.ensureMediaCachePopulated()
  disk.isUnreadable = false
  await store.ensureMediaCachePopulated()
  expect(store.mediaExists(PICTURE)).toBe(false)
  expect(logged).toEqual([expect.stringContaining('Failed to populate media cache')])
  store.clearMediaCache()
  await store.ensureMediaCachePopulated()
  expect(store.mediaExists(PICTURE)).toBe(true)
})

test('a file that is gone is missed when it is asked for, and can be deleted twice', async () => {
  await store.saveMediaToLocal(PICTURE, '/a.jpg')
  disk.files.clear()
  expect(store.mediaExists(PICTURE)).toBe(true)
  await expect(store.loadMediaFromLocal(PICTURE)).rejects.toThrow('Media file not found')
  await store.deleteMediaFromLocal(PICTURE)
  await store.deleteMediaFromLocal(PICTURE)
  expect(store.mediaExists(PICTURE)).toBe(false)
})
