import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, render} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {wishesToTalk} from '@/state/live/own-place'
import {GuestRoad} from './GuestRoad'

vi.mock('@/state/live/own-place', async load => ({
  ...(await load<object>()),
  useOwnPlace: () => ({did: 'did:me', status: 'approved', isOn: true, leave: async () => {}}),
}))
vi.mock('@/platform/safe-area', () => ({useSafeAreaInsets: () => ({top: 0})}))
vi.mock('@/components/live/AskCard', () => ({}))
vi.mock('@/components/NoticeSheet', () => ({}))
vi.mock('@/state/live/queries/guests', () => ({
  useApproveGuestMutation: () => ({}),
  useRejectGuestMutation: () => ({}),
}))
i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

test('whoever is let speak is told once that they are heard, and only if they are', async () => {
  const openMic = vi.fn(async () => {})
  const room = (onMic: boolean) => (
    <I18nProvider i18n={i18n}>
      <GuestRoad
        isInFront
        isHost={false}
        session={{streamId: 's', hostDid: 'did:host', onMic, openMic, closeMic() {}}}
      />
    </I18nProvider>
  )
  wishesToTalk.set('s')
  const {rerender} = render(room(false))
  await act(async () => {})
  expect(openMic).toHaveBeenCalledOnce()
  expect(preview.announced).toEqual([])
  rerender(room(true))
  rerender(room(true))
  expect(preview.announced.splice(0)).toEqual(['Everybody can hear you now'])
})
