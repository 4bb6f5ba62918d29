/*
 * Tests drafting a listing from photos together with the cloud consent it depends on and the
 * limits it reports. Requests end at a spy on the client's postLong, and consent questions are
 * answered by pressing buttons of the waiting alerts. Consent lives in device storage, which is
 * shared between tests, so it is given anew before each one and taken away where a test needs the
 * question.
 */
import {i18n} from '@lingui/core'
import {beforeEach, expect, test, vi} from 'vitest'
import {getMirvakApiClient, MirvakApiError} from '@/lib/api/mirvak/client'
import {aiLimitLine, aiLimitOf} from '@/lib/assistant/used-up'
import {waitingAlerts} from '@/platform/alert'
import type {SessionAccount} from '@/state/persisted'
import {currentAccount} from '@/state/session/current-account'
import {device} from '@/storage'
import {ensureCloudConsent, hasCloudConsent} from './consent'
import {draftListingFromPhotos} from './list-it'

i18n.loadAndActivate({locale: 'en', messages: {}})

const send = vi.spyOn(getMirvakApiClient(), 'postLong')
const body = () => send.mock.lastCall?.[1]
beforeEach(() => {
  send.mockReset()
  device.set(['aiEngine'], {wifiOnly: true, cloudConsentAt: 1})
})

/**
 * Presses a button of the first waiting alert: 0 refuses and 1 allows. The list is emptied before
 * the press, so an alert raised by the press itself would stay.
 */
const answer = (at: number) => {
  const [alert] = waitingAlerts.get()
  waitingAlerts.set([])
  alert?.buttons[at]?.onPress?.()
}
const draft = (images: string[], more = {}) =>
  draftListingFromPhotos({prepare: async () => images, ...more})

test('the assistant gets three photos and a short note', async () => {
  const bowl = {title: 'A bowl'}
  send.mockResolvedValue({success: true, data: {draft: bowl}})
  const more = {note: 'x'.repeat(500), language: 'ar'}
  expect(await draft(['a', 'b', 'c', 'd'], more)).toEqual({ok: true, draft: bowl})
  expect(body()).toEqual({images: ['a', 'b', 'c'], note: 'x'.repeat(400), language: 'ar'})
  // An empty note is left out of the body, not sent as an empty string.
  await draft(['a'], {note: ''})
  expect(body()).toEqual({images: ['a']})
})

test.each([
  [
    {success: true, data: {}},
    {ok: false, reason: 'failed'},
  ],
  [
    {success: true, data: {draft: 'a bowl'}},
    {ok: false, reason: 'failed'},
  ],
  [new MirvakApiError('No', 500), {ok: false, reason: 'failed'}],
  [new MirvakApiError('No', 403, 'AI_DAILY_LIMIT'), {ok: false, reason: 'limit', limit: 'photo'}],
])('%j gives %j', async (reply, outcome) => {
  if (reply instanceof Error) send.mockRejectedValue(reply)
  else send.mockResolvedValue(reply)
  expect(await draft(['a'])).toEqual(outcome)
})

test('nothing is sent without photos, and nothing prepared without consent', async () => {
  expect(await draft([])).toEqual({ok: false, reason: 'failed'})
  device.remove(['aiEngine'])
  const prepare = vi.fn()
  // Not awaited yet, as it can't settle before the alert is answered. The alert must already be up
  // when the call returns, because the next line presses it at once.
  const outcome = draftListingFromPhotos({prepare})
  answer(0)
  expect(await outcome).toEqual({ok: false, reason: 'no-consent'})
  expect([prepare, send].map(one => one.mock.calls.length)).toEqual([0, 0])
})

test('consent is asked for once, of all who wait, until it is given', async () => {
  device.set(['aiEngine'], {wifiOnly: true})
  const both = Promise.all([ensureCloudConsent(), ensureCloudConsent()])
  expect(waitingAlerts.get()).toHaveLength(1)
  answer(0)
  expect(await both).toEqual([false, false])
  // A refusal is not kept, so the next call raises a new alert.
  const again = ensureCloudConsent()
  answer(1)
  expect(await again).toBe(true)
  expect(device.get(['aiEngine'])).toMatchObject({
    wifiOnly: true,
    cloudConsentAt: expect.any(Number),
  })
  expect(await ensureCloudConsent()).toBe(true)
  expect(waitingAlerts.get()).toEqual([])
})

test('each person on the phone allows it for themselves', async () => {
  const enter = (did: string) => currentAccount.set({did} as SessionAccount)
  device.remove(['aiEngine'])
  for (const did of ['amina', 'zineb']) {
    enter(did)
    expect(hasCloudConsent()).toBe(false)
    const asked = ensureCloudConsent()
    answer(1)
    expect(await asked).toBe(true)
  }
  // Zineb's consent in between has not replaced Amina's.
  enter('amina')
  expect(hasCloudConsent()).toBe(true)
  // The account outlives the test, so it is cleared for those that follow.
  currentAccount.set(undefined)
})

test.each([
  [{code: 'RATE_LIMITED', status: 400}, 'rate'],
  [{code: 'ELSE', status: 429}, 'rate'],
  [{status: 413}, 'photo-size'],
  [{status: 400}, null],
  [undefined, null],
])('%j is the limit %s', (error, limit) => {
  // Either the code or the status is enough: RATE_LIMITED counts even with status 400, which alone
  // is no limit.
  expect(aiLimitOf(error)).toBe(limit)
  expect(!!aiLimitLine(String(limit))).toBe(limit !== null)
})
