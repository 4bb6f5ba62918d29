import {expect, test, vi} from 'vitest'

const phone = vi.hoisted(() => ({
  deleted: [] as string[],
  forgotten: [] as string[],
  assets: [] as object[],
}))
vi.mock('./film-place', () => ({forgetPlace: async (path: string) => phone.forgotten.push(path)}))
vi.mock('expo-file-system', () => ({
  File: class {
    size = 9
    constructor(readonly uri: string) {}
    delete() {
      phone.deleted.push(this.uri)
    }
  },
}))
vi.mock('expo-image-picker', () => ({
  UIImagePickerPreferredAssetRepresentationMode: {},
  launchImageLibraryAsync: async ({quality}: {quality: number}) => {
    if (quality < 1) throw new Error('The place stays in the picture')
    return {assets: phone.assets}
  },
}))
vi.mock('expo-image-manipulator', () => ({
  SaveFormat: {JPEG: 'jpeg', PNG: 'png', WEBP: 'webp'},
}))
vi.mock('./drawn-picture', () => ({
  withDrawn: (path: string, use: (picture: object) => unknown) =>
    use({
      saveAsync: async ({format}: {format: string}) => ({
        uri: `${path}.${format}`,
        width: 4,
        height: 3,
      }),
    }),
}))

const pick = async (quality: number) => {
  phone.deleted.length = 0
  const {pickMedia}: typeof import('./photos') = await import('./photos.ts' as string)
  const files = await pickMedia({kinds: ['images', 'videos'], selectionLimit: 9, quality})
  return files.map(({path, mime}) => `${path} ${mime}`)
}

test('a picture that is made smaller is a new file; what moves, and what is wanted whole, stays', async () => {
  phone.assets = [
    {uri: 'a', type: 'image', mimeType: 'image/heic'},
    {uri: 'b', type: 'image', mimeType: 'image/png'},
    {uri: 'c', type: 'image', mimeType: 'image/gif'},
    {uri: 'd', type: 'video', mimeType: 'video/mp4', duration: 5},
  ]
  const still = ['c image/gif', 'd video/mp4']
  expect(await pick(0.8)).toEqual(['a.jpeg image/jpeg', 'b.png image/png', ...still])
  expect(phone.deleted).toEqual(['a', 'b'])
  expect(await pick(1)).toEqual(['a image/heic', 'b image/png', ...still])
  expect(phone.deleted).toEqual([])
  expect(phone.forgotten).toEqual(['d', 'd'])
})
