/*
 * Tests pickPhoto from permission to upload, and the closing of openCamera, with the phone, the
 * cropper and the backend mocked. Before each test the mocks are set so that a library photo goes
 * all the way through; a test then changes the step it is about. The paths "picked", "cropped" and
 * "made" tell which copy of the photo a step was given.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import {AbortError} from '@/lib/errors/kinds'

const phone = vi.hoisted(() => ({
  camera: vi.fn(),
  photos: vi.fn(),
  takeStill: vi.fn(),
  pickImages: vi.fn(),
  crop: vi.fn(),
  encodeImage: vi.fn(),
  dropped: [] as string[],
  upload: vi.fn(),
}))
vi.mock('@/platform/camera', () => ({
  requestCameraPermission: phone.camera,
  takeStill: phone.takeStill,
}))
vi.mock('@/platform/photos', () => ({
  requestPhotosPermission: phone.photos,
  pickImages: phone.pickImages,
  encodeImage: phone.encodeImage,
  // Looks up phone.dropped at each call, so the fresh array set before a test is the one that
  // fills.
  dropImage: (path: string) => phone.dropped.push(path),
}))
vi.mock('./cropper', () => ({openCropper: phone.crop}))
vi.mock('@/lib/api/mirvak/pictures', () => ({uploadProductImage: phone.upload}))

const {openCamera, PhotoPermissionError, pickPhoto} = await import('./picker')

const photo = (path: string, width = 4000) => ({path, width, height: 3000})
beforeEach(() => {
  // The reset also takes away the return values, which is why they are all given again below.
  vi.resetAllMocks()
  phone.dropped = []
  phone.camera.mockResolvedValue(true)
  phone.photos.mockResolvedValue('granted')
  phone.pickImages.mockResolvedValue([photo('picked')])
  phone.crop.mockResolvedValue(photo('cropped'))
  phone.encodeImage.mockResolvedValue(photo('made'))
  phone.upload.mockResolvedValue({full: 'https://a.test/full.jpg'})
})

// The width sent is the smaller of the cropped width and 1600, so a photo of 1200 is not enlarged.
test.each([
  [4000, 1600],
  [1200, 1200],
])('a photo %i wide goes up %i wide, and its copies go', async (width, sent) => {
  phone.crop.mockResolvedValue(photo('cropped', width))
  expect(await pickPhoto('library', [4, 3])).toBe('https://a.test/full.jpg')
  expect(phone.crop).toHaveBeenCalledWith({imageUri: 'picked', aspectRatio: 4 / 3})
  expect(phone.encodeImage).toHaveBeenCalledWith('cropped', {width: sent, quality: 0.85})
  expect(phone.dropped).toEqual(['cropped', 'made'])
})

test('a refusal can be told from a change of mind, and that from a failure', async () => {
  phone.camera.mockResolvedValue(false)
  await expect(pickPhoto('camera')).rejects.toBeInstanceOf(PhotoPermissionError)
  // An empty choice lasts for one call only; the next pickPhoto gets "picked" again and reaches
  // the cropper.
  phone.pickImages.mockResolvedValueOnce([])
  expect(await pickPhoto('library')).toBeNull()
  phone.crop.mockRejectedValueOnce(new AbortError('closed'))
  expect(await pickPhoto('library')).toBeNull()
  phone.upload.mockRejectedValueOnce(new Error('away'))
  await expect(pickPhoto('library')).rejects.toThrow('away')
  // The encoded copy goes even though the upload failed.
  expect(phone.dropped.at(-1)).toBe('made')
  // After the reset takeStill gives undefined, which openCamera takes for a closed camera.
  await expect(openCamera()).rejects.toThrow('closed')
})
