/*
 * Tests the gate before writing in its three outcomes: the action runs, the address dialog opens,
 * or the sign-in comes first. Session and sign-in are mocked, while the store, the modals and the
 * dialog slot are real.
 */
import {renderHook} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {openModal, useModals} from '@/state/shell/modals'
import {openEmailDialog, ScreenID} from './dialog'
import {EmailVerificationContext, useRequireEmailVerification} from './gate'

let session: {currentAccount?: {did: string}}
const signInFirst = vi.fn()
vi.mock('@/state/session', async original => ({
  ...(await original<object>()),
  useSession: () => session,
  useRequireAuth: () => signInFirst,
}))

function wrap(needsEmailVerification: boolean) {
  EmailVerificationContext.set({needsEmailVerification})
  const write = vi.fn((text: string) => text.length)
  // The hook takes the account as it renders, so session has to be set before wrap; the store is
  // read later, when run is called.
  const {result} = renderHook(useRequireEmailVerification)
  const onVerify = () => {}
  return {write, onVerify, run: result.current(write, {instructions: ['First'], onVerify})}
}

test('who may write does; others sign in or confirm their address first', () => {
  const dialog = vi.fn()
  openEmailDialog.fill(dialog)
  session = {currentAccount: {did: 'did:plc:lea'}}
  expect(wrap(false).run('salam')).toBe(5)

  // An open modal shows that the gate closes what floats above the app before it opens the dialog.
  openModal({name: 'content-languages-settings'})
  const held = wrap(true)
  expect(held.run('salam')).toBeUndefined()
  expect(held.write).not.toHaveBeenCalled()
  expect(renderHook(useModals).result.current.isModalActive).toBe(false)
  const {onVerify} = held
  expect(dialog.mock.calls).toEqual([[{id: ScreenID.Verify, instructions: ['First'], onVerify}]])

  session = {}
  const guest = wrap(false)
  guest.run('salam')
  expect(guest.write).not.toHaveBeenCalled()
  // Plays the finished sign-in by hand: the held action then runs with its first arguments.
  signInFirst.mock.lastCall?.[0]()
  expect(guest.write).toHaveBeenCalledWith('salam')
})
