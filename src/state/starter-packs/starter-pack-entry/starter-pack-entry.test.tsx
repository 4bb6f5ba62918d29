import {act, renderHook} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {Referrer} from '@/platform/referrer'
import {
  useActiveStarterPack,
  useSetActiveStarterPack,
} from '@/state/account/logged-out/starter-pack'
import {useLoggedOutView, useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {useSetHasCheckedForStarterPack} from '@/state/preferences'
import {useStarterPackEntry} from './useStarterPackEntry'

const open = () =>
  renderHook(() => ({
    isReady: useStarterPackEntry(),
    pack: useActiveStarterPack()?.uri,
    isInvited: useLoggedOutView().showLoggedOut,
    setChecked: useSetHasCheckedForStarterPack(),
  })).result
const answerAfter = (ms: number) =>
  vi.spyOn(Referrer, 'getGooglePlayReferrerInfoAsync').mockImplementation(async () => {
    await new Promise(resolve => setTimeout(resolve, ms))
    return {installReferrer: 'utm_source=mirvak&utm_content=starterpack_did:plc:abc_3k'}
  })
const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
const pack = 'at://did:plc:abc/app.zudi.graph.starterpack/3k'

beforeEach(() => {
  vi.useFakeTimers()
  renderHook(useSetActiveStarterPack).result.current()
  renderHook(useLoggedOutViewControls).result.current.setShowLoggedOut(false)
})
afterEach(() => void vi.useRealTimers())

test('the app opens with the invitation of the pack that brought somebody here', async () => {
  answerAfter(100)
  const now = open()
  expect(now.current.isReady).toBe(false)
  await wait(100)
  expect(now.current).toMatchObject({isReady: true, pack, isInvited: true})
})

test('nobody waits for a slow store, whose pack still counts', async () => {
  answerAfter(2000)
  const now = open()
  await wait(500)
  expect(now.current).toMatchObject({isReady: true, pack: undefined})
  await wait(1500)
  expect(now.current).toMatchObject({pack, isInvited: false})
})

test('after a sign-in on the phone nothing is looked up any more', async () => {
  const lookUp = answerAfter(0)
  const first = open()
  act(() => first.current.setChecked(true))
  lookUp.mockClear()
  expect(open().current.isReady).toBe(true)
  expect(lookUp).not.toHaveBeenCalled()
})
