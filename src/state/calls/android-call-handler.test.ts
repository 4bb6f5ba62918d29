/*
 * Checks the ringing notification from the push that brings it to the button that ends it. Banners
 * are read from the document, the backend is replaced, and time is faked so that a minute of
 * ringing can pass at once.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {MirvakApiClient} from '@/lib/api/mirvak/client'
import {isCallFinished} from '@/lib/calls/finished'
import {onCallNotification} from '@/platform/call-notification'
import * as persisted from '@/state/persisted'
import androidCallHandler, {takeCallAction} from './android-call-handler'

/**
 * Hoisted because `vi.mock` is moved above the imports and its factory needs this object by then.
 */
const backend = vi.hoisted(() => ({
  rejectCall: vi.fn(async (_id: string, _reason: undefined, _client: MirvakApiClient) => undefined),
}))
vi.mock('@/lib/calls/api/calls', () => backend)
vi.mock('@/lib/api/mirvak/users', () => ({
  // The token names the account it was made for, so a test can tell who signed in.
  registerUser: async ({did}: {did: string}) => ({success: true, data: {token: `of ${did}`}}),
}))

const call = {reason: 'incoming_call', callSessionId: 'c1'}
const texts = () =>
  [...document.querySelectorAll('[data-testid=callBanner] > span')].map(one => one.textContent)
const press = (name: string) =>
  [...document.querySelectorAll('button')].find(one => one.textContent === name)!.click()

beforeEach(async () => {
  vi.useFakeTimers()
  // Connects the banner's buttons with the code under test; each test relies on it.
  await onCallNotification(takeCallAction)
})
afterEach(() => {
  // Lets the longest ring run out, so no banner is left over for the next test.
  vi.advanceTimersByTime(60_000)
  vi.useRealTimers()
})

test('a call is shown once, by its caller and kind, for as long as it can ring', async () => {
  await androidCallHandler({})
  await androidCallHandler({data: {...call, reason: 'message'}})
  expect(texts()).toEqual([])
  await androidCallHandler({data: call})
  expect(texts()).toEqual(['📞 Unknown', 'Incoming voice call'])
  await androidCallHandler({data: {...call, callerHandle: 'amina.test', callType: 'video'}})
  // Two texts and not four: the second push has the same call id and replaces the first banner.
  expect(texts()).toEqual(['📹 amina.test', 'Incoming video call'])
  vi.advanceTimersByTime(59_000)
  expect(texts()).toHaveLength(2)
  vi.advanceTimersByTime(1000)
  expect(texts()).toEqual([])
})

test('both buttons remove it, and only "Decline" refuses the call', async () => {
  const account = {service: 'https://pds.test', did: 'did:me', handle: 'me.test', accessJwt: 'a'}
  await persisted.write('session', {accounts: [account], currentAccount: account})
  await androidCallHandler({data: call})
  press('Answer')
  await vi.advanceTimersByTimeAsync(0)
  expect(texts()).toEqual([])
  expect(backend.rejectCall).not.toHaveBeenCalled()

  // The same call may ring again here, because "Answer" does not mark it as finished.
  await androidCallHandler({data: call})
  press('Decline')
  await vi.advanceTimersByTimeAsync(0)
  expect(texts()).toEqual([])
  const [id, , client] = backend.rejectCall.mock.calls[0]
  // Nothing but the notification runs: it signs in to the backend by itself.
  expect([id, client.getJwtToken()]).toEqual(['c1', 'of did:me'])
  // Asked with a capital letter on purpose: ids count as equal whatever their case.
  expect(isCallFinished('C1')).toBe(true)
  await androidCallHandler({data: call})
  expect(texts()).toEqual([])
})
