import {cleanup, renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {NO_NOTES, shotLeft} from '@/state/stories/publish/aside'

const dropped = vi.hoisted(() => [] as string[])
vi.mock('@/platform/photos', () => ({dropImage: (uri: string) => dropped.push(uri)}))
const {useShotFile} = await import('./useShotFile')

const held = {
  shot: {uri: 'photo', mediaType: 'image', isTaken: true} as const,
  notes: {...NO_NOTES, text: 'Waves'},
}
const open = (isOverHome: boolean) =>
  renderHook(({isActive}) => useShotFile(held, {isOverHome, isActive}), {
    initialProps: {isActive: true},
  })
afterEach(() => {
  cleanup()
  dropped.length = 0
})

test('a shot over Home waits for its writer while others have the phone, and only until it is out', () => {
  const camera = open(true)
  resetAccountData({left: 'amina', entered: 'zineb'})
  camera.rerender({isActive: false})
  camera.unmount()
  expect([shotLeft.get(), dropped]).toEqual([null, []])
  resetAccountData({left: 'zineb', entered: 'amina'})
  expect(shotLeft.get()).toMatchObject(held)

  const {result, unmount} = open(true)
  result.current.handOn()
  unmount()
  expect([shotLeft.get(), dropped]).toEqual([null, []])
})

test('on a page of its own it goes with the camera, unless somebody else has it', () => {
  open(false).unmount()
  expect(dropped).toEqual(['photo'])
  const {result, unmount} = open(false)
  result.current.handOn()
  unmount()
  expect(dropped).toEqual(['photo'])
})
