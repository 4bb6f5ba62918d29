import {expect, test, vi} from 'vitest'

vi.mock('expo-file-system', () => ({
  File: class {
    constructor(readonly uri: string) {}
    bytes = async () => new TextEncoder().encode(this.uri)
  },
}))

test('a file in a form is a plain record for one sender, and has bytes for the other', async () => {
  const {filePart}: typeof import('./files') = await import('./files.ts' as string)
  const part = await filePart({path: '/tmp/a.jpg', mime: 'image/jpeg', name: 'a.jpg'})
  expect({...part}).toEqual({uri: 'file:///tmp/a.jpg', name: 'a.jpg', type: 'image/jpeg'})
  expect(new TextDecoder().decode(await part.bytes())).toBe('file:///tmp/a.jpg')
})
