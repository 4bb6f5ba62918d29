/*
 * Runs useAccountChange through a series of accounts and counts the resets at each step.
 */
import {renderHook} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {reset} from '@/state/shell/navigation/ref'
import {useAccountChange} from './after-sign-in'

let did: string | undefined
vi.mock('@/state/session', () => ({useSession: () => ({currentAccount: did && {did}})}))
vi.mock('@/state/shell/navigation/ref', () => ({reset: vi.fn()}))

test('the screens of an account go with it, those of a guest stay for the sign-in', () => {
  const {rerender} = renderHook(useAccountChange)
  // Only leaving an account resets: guest to a gives 0, a to b gives 1, and b to guest gives 1.
  const resetsAt = [undefined, 'did:a', 'did:a', 'did:b', undefined].map(next => {
    vi.mocked(reset).mockClear()
    did = next
    rerender()
    return vi.mocked(reset).mock.calls.length
  })
  expect(resetsAt).toEqual([0, 0, 0, 1, 1])
})
