import {beforeEach, expect, test, vi} from 'vitest'

const files = vi.hoisted(() => ({left: new Set<string>(), sizes: (_quality: number): number => 0}))

vi.mock('@/platform/photos', () => ({
  async encodeImage(path: string, {width, quality}: {width: number; quality: number}) {
    const percent = Math.round(quality * 100)
    const made = `${path}-${percent}`
    files.left.add(made)
    return {path: made, mime: 'image/jpeg', size: files.sizes(percent), width, height: width}
  },
  dropImage: (path: string) => files.left.delete(path),
}))

const {compressIfNeeded} = await import('./manip')
const image = {path: 'a', mime: 'image/png', size: 5000, width: 4000, height: 3000}

beforeEach(() => files.left.clear())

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
  expect(await compressIfNeeded(image, 5001)).toBe(image)
  files.sizes = () => 1000
  await expect(compressIfNeeded(image, 1000)).rejects.toThrow('down to 1000 bytes')
  expect(files.left.size).toBe(0)
})
