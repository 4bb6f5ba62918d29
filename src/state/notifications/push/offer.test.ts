import {beforeEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {offerPushPrePrompt, resetPushPrePrompt, wasOffered} from './offer'

const showNotice = vi.hoisted(() => vi.fn())
vi.mock('@/state/shell/notices', () => ({showNotice}))

const words = {title: 'a', body: 'b', turnOn: 'c', notNow: 'd'}
const register = vi.fn()
const offer = (did = 'did:plc:a', layout?: 'games') =>
  offerPushPrePrompt({did, register, words}, layout)

beforeEach(() => {
  resetPushPrePrompt()
  vi.clearAllMocks()
  preview.permissions.push = 'undetermined'
  showNotice.mockResolvedValue('on')
})

test('turned on, the phone is registered; two offers that come together ask once', async () => {
  expect(await Promise.all([offer(), offer()])).toEqual([true, false])
  expect([showNotice.mock.calls.length, register.mock.calls.length]).toEqual([1, 1])
})

test('put off, it is never offered to that account again', async () => {
  showNotice.mockResolvedValue('later')
  expect([await offer(), await offer()]).toEqual([false, false])
  expect([showNotice.mock.calls.length, preview.permissions.push]).toEqual([1, 'undetermined'])
  await offer('did:plc:b')
  expect(showNotice).toHaveBeenCalledTimes(2)
})

test('who has decided already is not asked, and may be later', async () => {
  preview.permissions.push = 'granted'
  expect(await offer()).toBe(true)
  preview.permissions.push = 'denied'
  expect(await offer()).toBe(false)
  expect([showNotice.mock.calls.length, wasOffered('did:plc:a')]).toEqual([0, false])
  preview.permissions.push = 'undetermined'
  expect(await offer('did:plc:a', 'games')).toBe(false)
})
