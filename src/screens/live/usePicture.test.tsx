import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, renderHook} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {afterEach, expect, test, vi} from 'vitest'
import {usePicture} from './usePicture'

i18n.loadAndActivate({locale: 'en', messages: {}})
const inWords = ({children}: PropsWithChildren) => (
  <I18nProvider i18n={i18n}>{children}</I18nProvider>
)
afterEach(cleanup)

test('the camera follows what the live plays, whatever became of the answers', () => {
  const camera = {closeCamera: vi.fn(), openCamera: vi.fn(async () => {})}
  const calls = () => [camera.closeCamera.mock.calls.length, camera.openCamera.mock.calls.length]
  const {rerender} = renderHook(({wanted}) => usePicture(camera, wanted), {
    initialProps: {wanted: undefined as 'open' | 'closed' | undefined},
    wrapper: inWords,
  })
  const seen = (['closed', 'closed', 'open', undefined, 'closed'] as const).map(wanted => {
    rerender({wanted})
    return calls().join()
  })
  expect(seen).toEqual(['1,0', '1,0', '1,1', '1,1', '2,1'])
})

test('a camera that did not open has a button until it does', async () => {
  const openCamera = vi.fn(async () => {})
  openCamera.mockRejectedValueOnce(new Error('busy'))
  const {result} = renderHook(() => usePicture({closeCamera() {}, openCamera}, 'open'), {
    wrapper: inWords,
  })
  await vi.waitFor(() => expect(result.current).toBeDefined())
  await act(async () => result.current?.())
  expect(result.current).toBeUndefined()
})
