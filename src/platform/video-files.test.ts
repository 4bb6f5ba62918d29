import {beforeEach, expect, test, vi} from 'vitest'

/** Films on their way through the phone's library, the first one first. */
const library = vi.hoisted(() => ({
  running: [] as {uri: string; end: (uri: string) => void; fail: (why: Error) => void}[],
  stopped: [] as string[],
}))
vi.mock('react-native-compressor', () => ({
  Video: {
    compress: (uri: string, {getCancellationId}: {getCancellationId: (id: string) => void}) => {
      getCancellationId(uri)
      return new Promise((end, fail) => library.running.push({uri, end, fail}))
    },
    cancelCompression: (id: string) => library.stopped.push(id),
  },
}))
vi.mock('expo-file-system', () => ({
  File: class {
    size: number
    constructor(uri: string) {
      this.size = uri.includes('small') ? 2_000_000 : 60_000_000
    }
  },
}))
const forgotten = vi.hoisted(() => [] as string[])
vi.mock('./film-place', () => ({forgetPlace: async (path: string) => forgotten.push(path)}))
vi.mock('expo-image-manipulator', () => ({}))
vi.mock('expo-video', () => ({}))

const {shrinkVideo}: typeof import('./video-files') = await import('./video-files.ts' as string)
const shrink = (uri: string, minimumFileSize = 25, signal?: AbortSignal) =>
  shrinkVideo(uri, {bitrate: 3_000_000, maxSize: 1920, minimumFileSize, signal})
const arrived = (uri: string) => vi.waitFor(() => expect(library.running.at(-1)?.uri).toBe(uri))

beforeEach(() => {
  library.running.length = 0
  library.stopped.length = 0
})

test('a small film stays as it is, unless nobody else could read it', async () => {
  expect(await shrink('/small.mp4')).toBe('/small.mp4')
  const made = shrink('/small.3gp', 0)
  await arrived('/small.3gp')
  library.running[0]!.end('/made.mp4')
  expect(await made).toBe('/made.mp4')
  // The library takes the place of the film over into the new one.
  expect(forgotten).toEqual(['/made.mp4'])
})

test('to take out one film leaves the other one alone, whichever is first', async () => {
  const first = new AbortController()
  const third = new AbortController()
  const answers = [
    shrink('/1.mp4', 25, first.signal),
    shrink('/2.mp4'),
    shrink('/3.mp4', 25, third.signal),
  ]
  await arrived('/1.mp4')
  // The library stops all that it has: the second film must not be there yet.
  expect(library.running).toHaveLength(1)
  third.abort()
  expect(library.stopped).toEqual([])
  first.abort()
  expect(library.stopped).toEqual(['/1.mp4'])
  // Nothing more is heard of the first one, and the second has its turn all the same.
  await expect(answers[0]).rejects.toMatchObject({name: 'AbortError'})
  await arrived('/2.mp4')
  library.running[1]!.end('/made.mp4')
  expect(await answers[1]).toBe('/made.mp4')
  await expect(answers[2]).rejects.toMatchObject({name: 'AbortError'})
  expect(library.running).toHaveLength(2)
})
