/*
 * Checks when `useWriteToSeller` offers `write`, with the chat, the profile and the session
 * replaced by mocks. Each case sets the shared `seller.viewer` before it renders, and the mocked
 * profile query reads it at that moment.
 */
import {act, renderHook} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {useWriteToSeller} from './useWriteToSeller'

/**
 * `vi.mock` is lifted above the imports, so what its factories share must be hoisted too. An
 * undefined `viewer` plays a profile that is still loading.
 */
const seller = vi.hoisted(() => ({viewer: {} as object | undefined}))
vi.mock('@/state/messages/useOpenChat', () => ({useOpenChat: () => ({openChat: async () => {}})}))
vi.mock('@/state/people/queries/profile/query', () => ({
  useProfileQuery: () => ({
    data: seller.viewer && {viewer: seller.viewer},
    isLoading: !seller.viewer,
  }),
}))
vi.mock('@/state/session', () => ({
  useRequireAuth: () => (act: () => void) => act(),
  useSession: () => ({currentAccount: {did: 'did:plc:me'}}),
}))

const block = 'at://did:plc:me/app.zudi.graph.block/1'

test.each<[who: string, did: string, viewer: object | undefined, can: boolean]>([
  ['a stranger', 'did:plc:amina', {}, true],
  ['somebody whose profile is on its way', 'did:plc:amina', undefined, false],
  ['oneself', 'did:plc:me', {}, false],
  ['whom one has blocked', 'did:plc:amina', {blocking: block}, false],
  ['who has blocked one', 'did:plc:amina', {blockedBy: true}, false],
])('a seller can be written to: %s', (_, did, viewer, can) => {
  seller.viewer = viewer
  expect(!!renderHook(() => useWriteToSeller(did)).result.current.write).toBe(can)
})

test('a profile that doesn’t come keeps nobody from writing', async () => {
  seller.viewer = undefined
  // The clock is faked before the hook renders, so that its waiting time runs on the fake one.
  vi.useFakeTimers()
  const {result} = renderHook(() => useWriteToSeller('did:plc:amina'))
  expect(result.current).toEqual({isAwaited: true})
  // The profile is still loading after these 2000 ms; only the end of the wait brings `write`.
  await act(() => vi.advanceTimersByTimeAsync(2000))
  expect(result.current.write).toBeDefined()
  vi.useRealTimers()
})
