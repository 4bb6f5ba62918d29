import {renderHook} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {endedSession} from '@/state/session/ended'
import {reset} from '@/state/shell/navigation/ref'
import {useAccountChange, useEndedSession} from './after-sign-in'

let did: string | undefined
vi.mock('@/state/session', () => ({useSession: () => ({currentAccount: did && {did}})}))
vi.mock('@/state/shell/navigation/ref', () => ({
  reset: vi.fn(),
  navigationRef: {getCurrentRoute: () => undefined},
}))
const ask = vi.fn()
vi.mock('@/screens/account/Login/accounts/useAccountSwitcher', () => ({useAskToSignIn: () => ask}))

test('the screens of an account go with it, those of a guest stay for the sign-in', () => {
  const {rerender} = renderHook(useAccountChange)
  const resetsAt = [undefined, 'did:a', 'did:a', 'did:b', undefined].map(next => {
    vi.mocked(reset).mockClear()
    did = next
    rerender()
    return vi.mocked(reset).mock.calls.length
  })
  expect(resetsAt).toEqual([0, 0, 0, 1, 1])
})

test('whose session has ended is asked for the password, once', () => {
  const account = {service: 'https://pds.test', did: 'did:a', handle: 'a.test'}
  endedSession.set(account)
  renderHook(useEndedSession).rerender()
  renderHook(useEndedSession)
  expect(ask.mock.calls).toEqual([[account]])
})
