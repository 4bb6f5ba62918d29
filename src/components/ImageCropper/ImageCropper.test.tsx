/*
 * Drives the cropper as the app does: it is mounted first, then `openCropper` makes a request and
 * its promise gives the outcome. Reading and encoding are mocked, so the tests see exactly which
 * pixels are asked for. One test follows a successful crop, the other a picture that fails to
 * load.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {Dimensions} from 'react-native'
import {afterEach, beforeAll, expect, test, vi} from 'vitest'
import {openCropper} from '@/lib/media/cropper'
import {SafeAreaProvider} from '@/platform/safe-area'
import {ImageCropper} from './ImageCropper'

/**
 * Vitest lifts `vi.mock` above the imports, so the mocks it returns have to be hoisted too.
 */
const photos = vi.hoisted(() => ({readImage: vi.fn(), encodeImage: vi.fn()}))
vi.mock('@/platform/photos', () => photos)
// A phone loads nothing into a view without a size, and never tells of it.
vi.mock('expo-image', () => ({Image: () => null}))

beforeAll(() => i18n.loadAndActivate({locale: 'en', messages: {}}))
afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
})

const draw = () =>
  render(
    <I18nProvider i18n={i18n}>
      <SafeAreaProvider>
        <ImageCropper />
      </SafeAreaProvider>
    </I18nProvider>,
  )

test('a picture is cropped by its own pixels, before anything of it is drawn', async () => {
  photos.readImage.mockResolvedValue({width: 4000, height: 3000})
  photos.encodeImage.mockResolvedValue({path: 'part'})
  vi.spyOn(Dimensions, 'get').mockReturnValue({width: 393, height: 852, scale: 1, fontScale: 1})
  draw()
  const cropped = openCropper({imageUri: 'file:///photo.jpg', aspectRatio: 1})
  // The button is disabled until the picture's size has been read, so the press is repeated until
  // one gets through.
  await waitFor(() => {
    fireEvent.click(screen.getByText('Use this part'))
    expect(photos.encodeImage).toHaveBeenCalled()
  })
  expect(await cropped).toEqual({path: 'part'})
  const [, {crop}] = photos.encodeImage.mock.calls[0]!
  // A square frame takes the full height of 3000 pixels; of the 4000 across, 1000 are left over,
  // half of them on each side.
  expect(crop).toEqual({originX: 500, originY: 0, width: 3000, height: 3000})
})

test('a picture that can’t be read leaves nobody before a black page', async () => {
  photos.readImage.mockRejectedValue(new Error('no picture'))
  draw()
  await expect(openCropper({imageUri: 'file:///broken.jpg'})).rejects.toThrow('no picture')
})
