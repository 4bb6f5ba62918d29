import {beforeEach, expect, test, vi} from 'vitest'

const notice = vi.fn()
vi.mock('@/state/shell/notices', () => ({showNotice: notice}))
const camera = {
  requestCameraPermission: vi.fn(),
  takeStill: vi.fn(),
}
vi.mock('@/platform/camera', () => camera)
const openAppSettings = vi.fn()
vi.mock('@/platform/app-settings', () => ({openAppSettings}))
const photos = {
  pickMedia: vi.fn(),
  encodeImage: vi.fn(async () => ({path: 'small.jpg'})),
  dropImage: vi.fn(),
}
vi.mock('@/platform/photos', () => photos)
const uploadProductImage = vi.fn()
vi.mock('@/lib/api/mirvak/pictures', () => ({uploadProductImage}))

const {takeListingPhotos, uploadListingPhoto} = await import('./listing-photos')

const words = {
  title: 'Off',
  body: 'Why',
  openSettings: 'Settings',
  notNow: 'Later',
  failedTitle: 'Broken',
  failedBody: 'Busy',
}
const withLibrary = {...words, gallery: 'Library'}
const library = [1, 2, 3].map(at => ({path: `${at}.jpg`, width: 100 * at}))
beforeEach(() => {
  vi.clearAllMocks()
  camera.requestCameraPermission.mockResolvedValue(true)
  camera.takeStill.mockResolvedValue({path: 'still.jpg', width: 4000})
  photos.pickMedia.mockResolvedValue(library)
  notice.mockResolvedValue(null)
})

const keysAsked = () => notice.mock.lastCall?.[0].actions.map(({key}: {key: string}) => key)

test('the library gives as many as there is room for', async () => {
  expect(await takeListingPhotos('gallery', 2, words)).toEqual([
    {uri: '1.jpg', width: 100},
    {uri: '2.jpg', width: 200},
  ])
  expect(photos.pickMedia).toHaveBeenCalledWith({
    kinds: ['images'],
    selectionLimit: 2,
    quality: 0.85,
  })
  expect(await takeListingPhotos('camera', 0, words)).toEqual([])
  expect(camera.requestCameraPermission).not.toHaveBeenCalled()
})

test('who refuses the camera is shown its settings, and the library where there is one', async () => {
  camera.requestCameraPermission.mockResolvedValue(false)
  notice.mockResolvedValue('settings')
  expect(await takeListingPhotos('camera', 1, words)).toEqual([])
  expect(keysAsked()).toEqual(['settings', 'later'])
  expect(openAppSettings).toHaveBeenCalledOnce()
  notice.mockResolvedValue('gallery')
  expect(await takeListingPhotos('camera', 1, withLibrary)).toHaveLength(1)

  camera.requestCameraPermission.mockRejectedValue(new Error('no camera'))
  notice.mockClear()
  expect(await takeListingPhotos('camera', 1, withLibrary)).toEqual([])
  expect(notice).not.toHaveBeenCalled()
})

test('a camera that does not open gives way to the library', async () => {
  expect(await takeListingPhotos('camera', 5, words)).toEqual([{uri: 'still.jpg', width: 4000}])
  camera.takeStill.mockResolvedValue(undefined)
  expect(await takeListingPhotos('camera', 5, words)).toEqual([])
  camera.takeStill.mockRejectedValue(new Error('busy'))
  expect(await takeListingPhotos('camera', 5, withLibrary)).toEqual([])
  notice.mockResolvedValue('gallery')
  expect(await takeListingPhotos('camera', 5, withLibrary)).toHaveLength(3)
})

test.each([
  [4000, 1600],
  [1200, 1200],
  [undefined, 1600],
])('a photo %s pixels wide is sent %d wide', async (width, sent) => {
  uploadProductImage.mockResolvedValue({full: 'https://media.test/full.jpg'})
  expect(await uploadListingPhoto({uri: 'a.jpg', width})).toBe('https://media.test/full.jpg')
  expect(photos.encodeImage).toHaveBeenCalledWith('a.jpg', {width: sent, quality: 0.8})
  expect(photos.dropImage).toHaveBeenCalledWith('small.jpg')
})

test('a photo without an address was not kept', async () => {
  uploadProductImage.mockResolvedValue({full: ''})
  await expect(uploadListingPhoto({uri: 'a.jpg'})).rejects.toThrow('The photo was not kept')
})
