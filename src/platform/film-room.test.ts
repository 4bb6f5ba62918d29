/*
 * Checks that callers wait, in their order, until the mocked library has taken its limit, and that
 * later ones go on at once.
 */
import {expect, test, vi} from 'vitest'

const library = vi.hoisted(() => ({sizes: [] as number[], limited: () => {}}))
vi.mock('expo-file-system', () => ({Paths: {availableDiskSpace: 900_000_000}}))
vi.mock('expo-video', () => ({
  setVideoCacheSizeAsync: (size: number) => {
    library.sizes.push(size)
    return new Promise<void>(done => {
      // Leaves the promise open until the test calls `library.limited`.
      library.limited = done
    })
  },
}))
const {withFilmRoom}: typeof import('./film-room') = await import('./film-room.ts' as string)

test('no player is made before the library knows its room, which is less on a full phone', async () => {
  const made: number[] = []
  withFilmRoom(() => made.push(1))
  withFilmRoom(() => made.push(2))
  await Promise.resolve()
  // A tenth of 900,000,000 is below the cap of 200 megabytes. One entry for two callers shows that
  // they share the request.
  expect([made, library.sizes]).toEqual([[], [90_000_000]])
  library.limited()
  await expect.poll(() => made).toEqual([1, 2])
  // Nothing is awaited after this: the callback has to run within the call.
  withFilmRoom(() => made.push(3))
  expect(made).toEqual([1, 2, 3])
})
