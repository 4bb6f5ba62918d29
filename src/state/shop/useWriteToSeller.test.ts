import {renderHook} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {useWriteToSeller} from './useWriteToSeller'

const seller = vi.hoisted(() => ({viewer: {} as object | undefined}))
vi.mock('@/state/messages/useOpenChat', () => ({useOpenChat: () => ({openChat: async () => {}})}))
vi.mock('@/state/people/queries/profile/query', () => ({
  useProfileQuery: () => ({data: seller.viewer && {viewer: seller.viewer}}),
}))
vi.mock('@/state/session', () => ({
  useRequireAuth: () => (act: () => void) => act(),
  useSession: () => ({currentAccount: {did: 'did:plc:me'}}),
}))

const block = 'at://did:plc:me/app.zudi.graph.block/1'

test.each<[who: string, did: string, viewer: object | undefined, can: boolean]>([
  ['a stranger', 'did:plc:amina', {}, true],
  ['somebody whose profile is on its way', 'did:plc:amina', undefined, true],
  ['oneself', 'did:plc:me', {}, false],
  ['whom one has blocked', 'did:plc:amina', {blocking: block}, false],
  ['who has blocked one', 'did:plc:amina', {blockedBy: true}, false],
])('a seller can be written to: %s', (_, did, viewer, can) => {
  seller.viewer = viewer
  expect(!!renderHook(() => useWriteToSeller(did)).result.current).toBe(can)
})
