/*
 * Tests the phone's form part and its check for the app's own files. The mocked library gives each
 * file its own address as content, so the bytes show which address was opened.
 */
import {expect, test, vi} from 'vitest'

vi.mock('expo-file-system', () => ({
  File: class {
    constructor(readonly uri: string) {}
    bytes = async () => new TextEncoder().encode(this.uri)
  },
  Paths: {
    cache: {uri: 'file:///data/user/0/com.mirvak.app/cache/'},
    document: {uri: 'file:///data/user/0/com.mirvak.app/files/'},
  },
}))

test('a file in a form is a plain record for one sender, and has bytes for the other', async () => {
  // The ending names the phone's module, so that `files.web.ts` cannot come in its place.
  const {filePart}: typeof import('./files') = await import('./files.ts' as string)
  const part = await filePart({path: '/tmp/a.jpg', mime: 'image/jpeg', name: 'a.jpg'})
  // A spread copies own fields alone; `bytes` belongs to the class and stays out.
  expect({...part}).toEqual({uri: 'file:///tmp/a.jpg', name: 'a.jpg', type: 'image/jpeg'})
  expect(new TextDecoder().decode(await part.bytes())).toBe('file:///tmp/a.jpg')
})

// The start of the address is not enough: `cache/..%2Fdatabases` begins with the cache folder and
// is refused for its step upwards.
test.each([
  ['/data/user/0/com.mirvak.app/cache/ImagePicker/a.mp4', true],
  ['file:///data/user/0/com.mirvak.app/files/a%20b.mp4', true],
  ['file:///data/user/0/com.mirvak.app/cache/../databases/session', false],
  ['file:///data/user/0/com.mirvak.app/cache/%2E%2E/databases/session', false],
  ['file:///data/user/0/com.mirvak.app/cache/..%2Fdatabases', false],
  ['file:///sdcard/DCIM/a.mp4', false],
  ['content://media/external/video/1', false],
  ['https://a.test/a.mp4', false],
])('whether %s is a file of the app', async (path, isOwn) => {
  const {isOwnFile}: typeof import('./files') = await import('./files.ts' as string)
  expect(isOwnFile(path)).toBe(isOwn)
})
