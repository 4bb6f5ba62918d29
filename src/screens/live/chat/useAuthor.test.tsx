import {cleanup, renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {useAuthor} from './useAuthor'

vi.mock('@/components/live/Speaker', () => ({callOf() {}}))
vi.mock('@/state/people/queries/profile/query', () => ({
  useProfileQuery: ({did}: {did: string}) => ({data: {did, viewer: {[did]: true}}}),
}))
vi.mock('@/state/cache/profile-shadow', () => ({
  useMaybeProfileShadow: (profile: unknown) => profile,
}))
afterEach(cleanup)

test.each(['muted', 'blocking', 'blockedBy'])(
  'what somebody writes who is "%s" is hidden, but never from the host',
  relation => {
    const isHidden = (isOwnRoom: boolean) =>
      renderHook(() => useAuthor(relation, isOwnRoom)).result.current.isHidden
    expect(isHidden(false)).toBe(true)
    expect(isHidden(true)).toBe(false)
  },
)
