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
  renderHook(now => useShotFile(now, isOverHome), {initialProps: held})
afterEach(() => {
  cleanup()
  dropped.length = 0
})

test('a shot over Home waits for its writer while others have the phone, and only until it is out', () => {
  const camera = open(true)
  resetAccountData({left: 'amina', entered: 'zineb'})
  camera.rerender({...held, notes: NO_NOTES})
  camera.unmount()
  expect([shotLeft.get(), dropped]).toEqual([null, []])
  resetAccountData({left: 'zineb', entered: 'amina'})
  expect(shotLeft.get()).toMatchObject(held)

  const {result, unmount} = open(true)
  result.current.handOn()
  unmount()
  expect([shotLeft.get(), dropped]).toEqual([null, []])
})

test('a film that ends when the camera over Home has gone waits there, and for nobody else', () => {
  const film = {uri: 'film', mediaType: 'video', isTaken: true} as const
  const {result, unmount} = open(true)
  unmount()
  result.current.keepLate(film)
  expect(shotLeft.get()).toMatchObject({shot: film, notes: held.notes})
  resetAccountData({left: 'amina', entered: 'zineb'})
  result.current.keepLate(film)
  expect([shotLeft.get(), dropped]).toEqual([null, ['film']])
})

test('on a page of its own it goes with the camera, unless somebody else has it', () => {
  open(false).unmount()
  expect(dropped).toEqual(['photo'])
  const {result, unmount} = open(false)
  result.current.handOn()
  unmount()
  expect(dropped).toEqual(['photo'])
})
