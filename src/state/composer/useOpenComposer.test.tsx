/*
 * Checks that a guest's request to write is held until an account is set, then opened once, and
 * dropped when it has grown too old. The account store and the composer outlive a single test, so
 * both are emptied after each.
 */
import {i18n} from '@lingui/core'
import {renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {composer, leaveComposer} from '@/state/composer/composer'
import type {SessionAccount} from '@/state/persisted'
import {openSigninDialog} from '@/state/session'
import {currentAccount} from '@/state/session/current-account'
import {useOpenComposer} from './useOpenComposer'

i18n.loadAndActivate({locale: 'en', messages: {}})

const signIn = () => currentAccount.set({did: 'did:plc:amina'} as SessionAccount)

afterEach(() => {
  leaveComposer()
  currentAccount.set(undefined)
  vi.useRealTimers()
})

test('a guest signs in first, and then finds the composer with what they began', () => {
  const ask = vi.fn()
  openSigninDialog.fill(ask)
  const {result} = renderHook(useOpenComposer)
  result.current.openComposer({text: 'one'})
  result.current.openComposer({text: 'two'})
  // Both calls ask for a sign-in, but the second request replaces the first.
  expect([ask.mock.calls.length, composer.get()]).toEqual([2, undefined])
  signIn()
  expect(composer.get()?.options.text).toBe('two')
  leaveComposer()
  currentAccount.set(undefined)
  // The first sign-in used up the request, so this one finds none.
  signIn()
  expect(composer.get()).toBeUndefined()
})

test('nothing opens for a guest who signs in much later', () => {
  // Fake timers move `Date.now()` too, which gives the request its age.
  vi.useFakeTimers()
  const {result} = renderHook(useOpenComposer)
  result.current.openComposer({text: 'one'})
  vi.advanceTimersByTime(3_600_000)
  signIn()
  expect(composer.get()).toBeUndefined()
})
