/*
 * Checks how the account switcher deals with its three outcomes: a resumed session, a refusal that
 * needs the password, and a failure that says nothing about the tokens. The session and the
 * logged-out view are replaced by mocks, so resumeSession sets the outcome and
 * requestSwitchToAccount shows whether the owner was asked to sign in. Every test ends with
 * pendingDid cleared, as a switcher left pending would refuse later presses.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, renderHook} from '@testing-library/react'
import type {ReactNode} from 'react'
import {beforeEach, expect, test, vi} from 'vitest'
import {XrpcError} from '@/atproto/xrpc'
import {AbortError} from '@/lib/errors/kinds'
import type {SessionAccount} from '@/state/session'
import {useAccountSwitcher} from './useAccountSwitcher'

const resumeSession = vi.fn()
const requestSwitchToAccount = vi.fn()
// Vitest lifts these mocks above the imports. The factories may still name the constants above,
// because those are read when the hook runs and not when the module is loaded.
vi.mock('@/state/session', () => ({useSessionApi: () => ({resumeSession})}))
vi.mock('@/state/account/logged-out/view', () => ({
  useLoggedOutViewControls: () => ({requestSwitchToAccount}),
}))
vi.mock('@/state/shell/toasts', () => ({show: vi.fn(), showError: vi.fn()}))
i18n.loadAndActivate({locale: 'en', messages: {}})

const account = (name: string, accessJwt?: string) =>
  ({did: `did:plc:${name}`, handle: `${name}.mirvak.test`, accessJwt}) as SessionAccount
const wrapper = ({children}: {children: ReactNode}) => (
  <I18nProvider i18n={i18n}>{children}</I18nProvider>
)
/**
 * Gives the live result object: current has to be read again after an act, since each render
 * replaces it.
 */
const open = () => renderHook(useAccountSwitcher, {wrapper}).result

beforeEach(() => {
  resumeSession.mockReset()
  requestSwitchToAccount.mockReset()
})

test('of two quick presses the first one counts', async () => {
  let finish = () => {}
  resumeSession.mockReturnValue(new Promise<void>(resolve => (finish = resolve)))
  const switcher = open()
  // Both presses use the function of the same render, where pendingDid is still undefined for
  // either. Only the ref in the hook can turn the second one away.
  const {onPressSwitchAccount} = switcher.current
  await act(async () => {
    void onPressSwitchAccount(account('a', 'token'), 'test')
    void onPressSwitchAccount(account('b', 'token'), 'test')
  })
  expect(switcher.current.pendingDid).toBe('did:plc:a')
  await act(async () => finish())
  expect(resumeSession).toHaveBeenCalledTimes(1)
  expect(switcher.current.pendingDid).toBeUndefined()
})

// The last column counts the calls of resumeSession: 0 without a token, where the rejection set up
// below is never reached, and 1 where the token is tried and refused.
test.each([
  ['has no token', account('a'), 0],
  ['is refused', account('a', 'token'), 1],
])('an account that %s has to sign in again', async (_, wanted, resumes) => {
  resumeSession.mockRejectedValue(new Error('ExpiredToken'))
  const switcher = open()
  await act(async () => {
    expect(await switcher.current.onPressSwitchAccount(wanted, 'test')).toBe(true)
  })
  expect(resumeSession).toHaveBeenCalledTimes(resumes)
  expect(requestSwitchToAccount).toHaveBeenCalledWith({requestedAccount: 'did:plc:a'})
  expect(switcher.current.pendingDid).toBeUndefined()
})

// Each of these errors leaves the catch block with false before the sign-in is asked for, while
// the finally block still clears pendingDid.
test.each([
  ['somebody signed out before the answer came', new AbortError('Another sign-in was started')],
  ['there is no network', new XrpcError(1, 'NetworkError', 'Failed to fetch')],
  ['the service is having trouble', new XrpcError(502, 'HTTP 502', '')],
])('where %s, nobody is asked for a password', async (_, error) => {
  resumeSession.mockRejectedValue(error)
  const switcher = open()
  await act(async () => {
    expect(await switcher.current.onPressSwitchAccount(account('a', 'token'), 'test')).toBe(false)
  })
  expect(requestSwitchToAccount).not.toHaveBeenCalled()
  expect(switcher.current.pendingDid).toBeUndefined()
})
