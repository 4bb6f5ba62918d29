/*
 * Runs `usePhotoWays` against a real talk, with the picker and the sender replaced by mocks and
 * the alerts answered through their store. The steps build on each other: two refusals, then a
 * permission with no photo chosen, then a photo under that same permission.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {renderHook} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {beforeEach, expect, test, vi} from 'vitest'
import {waitingAlerts} from '@/platform/alert'
import {createTalk} from '@/state/assistant/talk/talk'
import {device} from '@/storage'
import {usePhotoWays} from './usePhotoWays'

/**
 * Vitest lifts `vi.mock` above the imports, so the mocks its factories use have to be hoisted too.
 */
const {pick, send} = vi.hoisted(() => ({pick: vi.fn(), send: vi.fn(async () => undefined)}))
vi.mock('@/state/shop/seller/listing-photos', () => ({takeListingPhotos: pick}))
vi.mock('@/state/assistant/talk/photos', () => ({photoForAssistant: send}))

i18n.loadAndActivate({locale: 'en', messages: {}})
const wrapper = ({children}: PropsWithChildren) => (
  <I18nProvider i18n={i18n}>{children}</I18nProvider>
)

/**
 * Waits for exactly one alert and empties the store before pressing, so the next call cannot find
 * the old alert.
 */
async function choose(label: string) {
  await vi.waitFor(() => expect(waitingAlerts.get()).toHaveLength(1))
  const [alert] = waitingAlerts.get()
  waitingAlerts.set([])
  alert!.buttons.find(({text}) => text === label)!.onPress!()
}

beforeEach(() => device.set(['aiEngine'], {}))

test('no photo is chosen or sent before its owner allows it, and none chosen ends nothing', async () => {
  const talk = createTalk({setupChoices: () => []})
  talk.startChat({kind: 'project', id: '1', title: 'Bowls'})
  // Kept to show later that choosing no photo leaves the same conversation running.
  const {number} = talk.store.get()
  const {result} = renderHook(() => usePhotoWays(talk, 'new'), {wrapper})
  result.current.forListing()
  await choose('Not now')
  result.current.setupPhotos('gallery')
  await choose('Not now')
  expect([pick.mock.calls.length, send.mock.calls.length]).toEqual([0, 0])

  pick.mockResolvedValueOnce([])
  result.current.forListing()
  await choose('Allow')
  await vi.waitFor(() => expect(pick).toHaveBeenCalledOnce())
  expect(talk.store.get()).toMatchObject({number, isInSetup: false})

  pick.mockResolvedValueOnce([{uri: 'file:///bowl.jpg'}])
  // Nothing is answered here: the earlier 'Allow' still holds, so the photo goes straight on and
  // the setup begins.
  result.current.forListing()
  await vi.waitFor(() => expect(send).toHaveBeenCalledOnce())
  expect(talk.store.get().isInSetup).toBe(true)
  talk.end()
})
