/*
 * Builds small films as strings of nested boxes, lets `forgetPlace` change them through a mocked
 * file, and compares the bytes. The mock and the tests share `disk`, which holds the film and
 * counts the bytes asked for; each test fills it anew before a call.
 */
import {expect, test, vi} from 'vitest'

const disk = vi.hoisted(() => ({film: new Uint8Array(), reads: 0}))
vi.mock('expo-file-system', () => ({
  File: class {
    size = disk.film.length
    open() {
      return {
        offset: 0,
        async readBytes(length: number) {
          disk.reads += length
          return disk.film.slice(this.offset, this.offset + length)
        },
        async writeBytes(bytes: Uint8Array) {
          // `set` throws when bytes would go past the end, so a film cannot grow here.
          disk.film.set(bytes, this.offset)
        },
        close() {},
      }
    }
  },
}))

const PLACE = '+33.5731-007.5898/'
const bytesOf = (text: string) => Uint8Array.from(text, letter => letter.charCodeAt(0))
const textOf = (bytes: Uint8Array) => String.fromCharCode(...bytes)
/**
 * Four bytes, the highest first: 300 becomes 0, 0, 1, 44.
 */
const size = (length: number) =>
  String.fromCharCode(...[24, 16, 8, 0].map(by => (length >>> by) & 255))
/**
 * The length counts itself and the name, 8 bytes: `ftyp` around `isom` says 12.
 */
const box = (name: string, ...parts: string[]) => {
  const inside = parts.join('')
  return size(inside.length + 8) + name + inside
}
const film = (...parts: string[]) => box('ftyp', 'isom') + parts.join('')
const pictures = box('mdat', `${PLACE}${'x'.repeat(9000)}`)

test.each([
  ['as most phones write it', film(pictures, box('moov', box('udta', box('\u00a9xyz', PLACE))))],
  ['of one track', film(box('moov', box('trak', box('udta', box('\u00a9xyz', PLACE)))), pictures)],
  ['by names', film(pictures, box('moov', box('meta', size(0), box('keys'), box('ilst', PLACE))))],
  ['behind its last box', film(pictures, box('moov', box('mvhd')), `SEFH${PLACE}SEFT`)],
])('a film forgets its place %s, and nothing else', async (_, before) => {
  const {forgetPlace} = await import('./film-place')
  disk.film = bytesOf(before)
  disk.reads = 0
  await forgetPlace('file:///film.mp4')
  const after = textOf(disk.film)
  expect(after).toHaveLength(before.length)
  // What looks like one among the pictures is a part of them, and not even read.
  expect(after.split(PLACE)).toHaveLength(2)
  expect(after).toContain(pictures)
  // The pictures alone are over 9000 bytes, so reading their box would break this limit.
  expect(disk.reads).toBeLessThan(1000)
})

test('a place in numbers goes, too, and what is no film stays as it is', async () => {
  const {forgetPlace} = await import('./film-place')
  disk.film = bytesOf(film(box('moov', box('udta', box('loci', 'home12345678')))))
  await forgetPlace('film')
  // The 12 bytes inside become 12 zeros under the name `free`, so no length around them changes.
  expect(textOf(disk.film)).toBe(film(box('moov', box('udta', box('free', '\0'.repeat(12))))))
  // `GIF8` taken as a length points far past the end: the walk over boxes stops, and the search
  // for written places finds none.
  disk.film = bytesOf('GIF89a, or anything')
  await forgetPlace('other')
  expect(textOf(disk.film)).toBe('GIF89a, or anything')
})
