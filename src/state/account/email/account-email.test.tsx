/*
 * Checks the rules for confirming an address, reminding people and reading mailed codes, then runs
 * changes of address and password against a sandbox service. The later tests open the app as a
 * sandbox account, act through the hooks gathered in useAll, and take codes from the sandbox's
 * outbox. That sandbox serves the whole file, so those tests each use accounts of their own;
 * faults and the open app are cleared after every test.
 */
import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {isValidCode, normalizeCode} from '@/lib/account/email-code'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
// The settings have to stand before the app's modules load. That is why these are imported
// dynamically below: static imports would run ahead of this assignment.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {isDue, mayRemind} = await import('./reminder')
const {mustVerify} = await import('./gate')
const {useAccountEmailState, useOnEmailVerified} = await import('./account-state')
const {useConfirmEmail, useManageEmail2FA, useRequestEmailVerification, useUpdateEmail} =
  await import('./requests')
const {useChangePassword, useRequestPasswordReset} = await import('./password')
const {useAgent, useSession} = await import('@/state/session')
const {closeApp, openApp, signIn} = await import('@/state/queries/testing')
const {preview} = await import('@/platform/preview')

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

const phone = `212600000104@${sandbox.settings.PHONE_EMAIL_DOMAIN}`
const {ZUDI_SERVICE} = sandbox.settings

test.each([
  ['made at the hour from which it counts', {}, true],
  ['a moment older', {createdAt: '2024-11-18T18:59:59.999Z'}, false],
  ['whose profile is not there', {createdAt: undefined}, false],
  ['on a service that asks nobody', {isRequired: false}, false],
  ['of another service', {service: 'https://elsewhere.example'}, false],
  ['that is confirmed', {emailConfirmed: true}, false],
  ['that has a phone number', {email: phone}, false],
])('an account %s', (_, change, expected) => {
  // The case is spread last, so an explicit undefined replaces the usual createdAt. mustVerify
  // then parses an empty text to NaN, and NaN >= SINCE is false: no date means no duty to confirm.
  const {isRequired, createdAt, ...account} = {
    isRequired: true,
    createdAt: '2024-11-18T19:00:00.000Z' as string | undefined,
    service: ZUDI_SERVICE,
    did: 'did:plc:lea',
    handle: 'lea.example',
    email: 'lea@mail.example',
    emailConfirmed: false,
    ...change,
  }
  expect(mustVerify({account, isRequired, createdAt})).toBe(expected)
  expect(mustVerify({account: undefined, isRequired, createdAt})).toBe(false)
})

test.each([
  [{}, true],
  [{isGamesApp: true}, false],
  [{isMainApp: true}, false],
  [{isOnboarding: true}, false],
  [{account: undefined}, false],
  [{account: {email: 'a@b.example', emailConfirmed: true}}, false],
  [{account: {email: phone}}, false],
])('with %o somebody is reminded: %s', (change, expected) => {
  const account = {email: 'a@b.example'}
  const usual = {account, isGamesApp: false, isMainApp: false, isOnboarding: false}
  expect(mayRemind({...usual, ...change})).toBe(expected)
})

test('the next reminder comes with the next day, not a day later', () => {
  // Months count from 0, so this is 1 May at 23:59, local time. Thirty seconds later is the same
  // day; midnight, one minute later, is the next and already due.
  const snoozed = new Date(2026, 4, 1, 23, 59).toISOString()
  expect(isDue(undefined, new Date())).toBe(true)
  expect(isDue(snoozed, new Date(2026, 4, 1, 23, 59, 30))).toBe(false)
  expect(isDue(snoozed, new Date(2026, 4, 2))).toBe(true)
})

// Letters become capitals, Arabic digits become Latin ones, and spaces and the digit 1 drop out.
// The dash comes only with a sixth character, and a code that is too long is kept whole but is not
// valid.
test.each([
  ['abcde fghij', 'ABCDE-FGHIJ', true],
  ['abc1', 'ABC', false],
  ['ab٢٣c٤e٥٦٧', 'AB23C-4E567', true],
  ['abcde', 'ABCDE', false],
  ['abcdefghijkl', 'ABCDE-FGHIJKL', false],
])('the code %s becomes %s', (typed, code, isValid) => {
  expect(normalizeCode(typed)).toBe(code)
  expect(isValidCode(code)).toBe(isValid)
})

const heard = vi.fn()
function useAll() {
  // The mock is one stable function, so the hook's effect does not subscribe anew with each
  // render.
  useOnEmailVerified(heard)
  return {
    ...useAccountEmailState(),
    agent: useAgent(),
    account: useSession().currentAccount,
    askForCode: useRequestEmailVerification().mutateAsync,
    confirm: useConfirmEmail().mutateAsync,
    update: useUpdateEmail().mutateAsync,
    manage: useManageEmail2FA().mutateAsync,
    askForReset: useRequestPasswordReset().mutateAsync,
    changePassword: useChangePassword().mutateAsync,
  }
}
const REFRESH = 'com.atproto.server.refreshSession'
/**
 * Reads the newest message at the moment of the call, so it has to follow the request whose code
 * is wanted.
 */
const code = () => sandbox.outbox.at(-1)!.code!

test('what the service has stored holds, also while the session can not be renewed', async () => {
  const app = await openApp(sandbox.accounts.amina, useAll)
  await app.find(now => now.isEmailVerified)
  // Without a token the service asks for one, and the code goes to the old address, not the new
  // one.
  const asked = await act(() => app.now.update({email: ' new@mail.example '}))
  expect(asked).toEqual({status: 'tokenRequired'})
  expect(sandbox.outbox.at(-1)?.to).toBe('amina@mail.example')

  // The next renewal answers 503. The update must still count as a success, and the new address
  // must show without its spaces and as not confirmed.
  sandbox.faults.next(REFRESH, {status: 503})
  const changed = await act(() => app.now.update({email: ' new@mail.example ', token: code()}))
  expect(changed).toEqual({status: 'success'})
  expect(app.now).toMatchObject({account: {email: 'new@mail.example'}, isEmailVerified: false})

  // The session itself follows when the app comes back to the front.
  const before = app.now.agent.session?.refreshJwt
  // After a failed renewal, renewSession waits for the state to become active, and ignores the
  // others.
  act(() => preview.appState.set('background'))
  act(() => preview.appState.set('active'))
  // That renewal runs without anybody awaiting it, so the test polls until the token differs.
  await vi.waitFor(() => expect(app.now.agent.session?.refreshJwt).not.toBe(before))

  heard.mockClear()
  await act(() => app.now.askForCode())
  await act(() => app.now.confirm({token: code()}))
  await app.find(now => now.isEmailVerified)
  // A renewed session must not announce the same confirmation a second time.
  await act(() => app.now.agent.refreshSession())
  expect(heard).toHaveBeenCalledOnce()

  await act(() => app.now.manage({enabled: true}))
  expect(app.now.email2FAEnabled).toBe(true)
})

test('a new password keeps this phone signed in, unless a code is asked for', async () => {
  const {youssef, karim} = sandbox.accounts
  // Reads app when it is called, so it works for whichever account was opened last, although the
  // variable is declared below.
  const reset = async (email = '') => {
    await act(() => app.now.askForReset(email))
    return act(() => app.now.changePassword({token: code(), password: 'salam-alaykum'}))
  }
  let app = await openApp(youssef, useAll)
  expect(await reset(app.now.account?.email)).toEqual({staysSignedIn: true})
  // The change of password ended the older sessions, so this renewal shows that the newly opened
  // one works.
  await act(() => app.now.agent.refreshSession())
  expect(app.now.account?.did).toBe(youssef.did)
  closeApp()

  app = await openApp(karim, useAll)
  expect(await reset(app.now.account?.email)).toEqual({staysSignedIn: true})
  // This account is known by its phone number, and its code goes there instead of to a mail
  // address.
  expect(sandbox.outbox.at(-1)?.to).toBe('+212600000104')
  await act(() => app.now.manage({enabled: true}))
  // The password is changed here as well, but the sign-in that follows sends no second factor and
  // is refused, so no new session opens.
  expect(await reset(app.now.account?.email)).toEqual({staysSignedIn: false})
})

test('a new password whose answer was lost holds; a refused code changes nothing', async () => {
  const app = await openApp(sandbox.accounts.salma, useAll)
  const change = (token: string, password: string) =>
    act(() => app.now.changePassword({token, password}))
  await act(() => app.now.askForReset(app.now.account?.email ?? ''))
  // The refused reset is followed by a sign-in with the new password. That fails too, and not for
  // want of a code, so the first error is the one thrown.
  await expect(change('AAAAA-AAAAA', 'salam-alaykum')).rejects.toThrow(/Token is invalid/)
  // The service stores the password but its answer is lost; the sign-in that follows proves that
  // the password holds.
  sandbox.faults.next('com.atproto.server.resetPassword', {lose: true})
  expect(await change(code(), 'salam-alaykum')).toEqual({staysSignedIn: true})
  await act(() => app.now.agent.refreshSession())
})

test('a new password does not bring back an account that was left meanwhile', async () => {
  const {khadija, omar} = sandbox.accounts
  const app = await openApp(khadija, useAll)
  await act(() => app.now.askForReset(app.now.account?.email ?? ''))
  const held = sandbox.faults.hold('com.atproto.server.resetPassword')
  // Left pending on purpose, as awaiting it here would wait forever for the held request.
  const changed = app.now.changePassword({token: code(), password: 'salam-alaykum'})
  // The change has to be under way as khadija before omar signs in; otherwise nothing would be
  // left behind.
  await held.arrived
  await signIn(omar)
  held.letGo()
  // isCurrent no longer holds once the answer comes, so no sign-in is tried and omar stays.
  expect(await changed).toEqual({staysSignedIn: false})
  expect(app.now.account?.did).toBe(omar.did)
})
