/*
 * Takes a given consent back and checks that the next request for it asks again, where a "Not now"
 * settles it with false.
 */
import {i18n} from '@lingui/core'
import {expect, test, vi} from 'vitest'
import {showAlert} from '@/platform/alert'
import {device} from '@/storage'
import {ensureCloudConsent, hasCloudConsent, withdrawCloudConsent} from './consent'

vi.mock('@/platform/alert', () => ({showAlert: vi.fn()}))
i18n.loadAndActivate({locale: 'en', messages: {}})

// The first record has no cloudConsentOf, which counts as a yes of whoever is signed in.
// Withdrawing writes a list without this user, and from then on the list decides.
test.each([
  ['from before it was noted whose it is', {cloudConsentAt: 1}],
  ['of this user', {cloudConsentAt: 1, cloudConsentOf: ['pwi', 'did:plc:other']}],
])('a yes %s can be taken back, and is asked for again', async (_, record) => {
  device.set(['aiEngine'], record)
  expect(hasCloudConsent()).toBe(true)
  withdrawCloudConsent()
  expect(hasCloudConsent()).toBe(false)
  vi.mocked(showAlert).mockImplementation((_title, _text, [notNow] = []) => notNow?.onPress?.())
  expect(await ensureCloudConsent()).toBe(false)
})
