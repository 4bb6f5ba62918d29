/*
 * Tests how pictures are compressed and downloaded, with the cache and the encoder replaced by
 * mocks. Both mocks keep their files in one set, files.left: making a file adds its path and
 * dropping it takes the path out. What the set holds at the end therefore shows whether a
 * temporary file was left behind.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'

/**
 * Vitest lifts vi.mock above the other statements, so the state that its factories use has to be
 * lifted too.
 */
const files = vi.hoisted(() => ({left: new Set<string>(), sizes: (_quality: number): number => 0}))
const web = vi.hoisted(() => ({isSlow: false}))

vi.mock('@/platform/cached-files', () => ({
  async downloadToCache(_url: string, path: string, _: undefined, signal: AbortSignal) {
    if (web.isSlow) {
      // Never resolves: the wait ends only when the signal aborts, and fails with the reason given
      // there.
      await new Promise((_, stop) => signal.addEventListener('abort', () => stop(signal.reason)))
    }
    files.left.add(path)
    return path
  },
  removeCached: async (path: string) => files.left.delete(path),
}))

vi.mock('@/platform/photos', () => ({
  async encodeImage(path: string, {width, quality}: {width: number; quality: number}) {
    const percent = Math.round(quality * 100)
    // The quality becomes part of the name, so a test can tell which trial won: "a" at 0.49 is
    // "a-49".
    const made = `${path}-${percent}`
    files.left.add(made)
    return {path: made, mime: 'image/jpeg', size: files.sizes(percent), width, height: width}
  },
  dropImage: (path: string) => files.left.delete(path),
  readImage: async (path: string) => ({path, mime: 'image/png', size: 1, width: 400, height: 300}),
}))

const {compressIfNeeded, downloadAndResize} = await import('./manip')
const image = {path: 'a', mime: 'image/png', size: 5000, width: 4000, height: 3000}

beforeEach(() => files.left.clear())
afterEach(() => vi.useRealTimers())

// At 20 bytes a step, quality 50 makes exactly 1000 bytes, which is not below the limit, so 49
// wins with 980. The search tries 51, 26, 39, 45, 48, 50 and 49.
test.each([
  ['every quality', () => 999, 'a-100'],
  ['the lower half', (quality: number) => quality * 20, 'a-49'],
  ['only the lowest', (quality: number) => (quality > 1 ? 1000 : 999), 'a-1'],
])('when %s fits, the best that does is all that is left', async (_, sizes, best) => {
  files.sizes = sizes
  const made = await compressIfNeeded(image, 1000)
  expect(made).toMatchObject({path: best, width: 2000})
  expect([...files.left]).toEqual([best])
})

test('what fits stays as it is, and what never fits is refused', async () => {
  // 5000 bytes are below 5001, so the very same object comes back and nothing is encoded.
  expect(await compressIfNeeded(image, 5001)).toBe(image)
  files.sizes = () => 1000
  await expect(compressIfNeeded(image, 1000)).rejects.toThrow('down to 1000 bytes')
  expect(files.left.size).toBe(0)
})

const fetched = (uri: string) => downloadAndResize({uri, maxSize: 1000, timeout: 15_000})

test.each([
  ['https://a.test/b.png', 'png'],
  ['https://a.test/b.PNG?c=d.png', 'jpeg'],
  ['https://a.test/b', 'jpeg'],
])('%s is fetched as a %s, and only what was made of it stays', async (uri, extension) => {
  files.sizes = () => 999
  const {path} = (await fetched(uri))!
  expect(path).toMatch(new RegExp(`\\.${extension}-100$`))
  expect([...files.left]).toEqual([path])
})

test('what is no address is left alone, and nobody waits for a slow picture', async () => {
  expect(await fetched('a picture')).toBeUndefined()
  vi.useFakeTimers()
  // No hook resets this, so a test added below would find the web still slow.
  web.isSlow = true
  // The expectation is attached before the clock moves, or the rejection would come while nobody
  // handles it.
  const late = expect(fetched('https://a.test/b.png')).rejects.toThrow('timed out')
  await vi.advanceTimersByTimeAsync(15_000)
  await late
  expect(files.left.size).toBe(0)
})
