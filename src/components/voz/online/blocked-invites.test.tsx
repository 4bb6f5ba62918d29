/*
 * Checks that an invite from a blocked account reaches neither the banner nor the lobby's list,
 * while one from somebody else reaches both. The hooks that would fetch or send are mocked; the
 * invites come from `phone.waiting`, which the test fills between two renders.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, render, renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import type {SigInvite} from '@/lib/voz/table/invite'

/**
 * `vi.mock` is hoisted above the other code of the file, so what its factories use has to be
 * hoisted too.
 */
const phone = vi.hoisted(() => ({waiting: [] as unknown[], banner: vi.fn()}))
vi.mock('@/state/session', () => ({useSession: () => ({currentAccount: {did: 'did:me'}})}))
vi.mock('@/state/people/queries/my-accounts/avoided', () => ({
  useIsBlocked: () => (did: string) => did === 'did:rude',
}))
// Three hooks are replaced; the rest of the module stays real.
vi.mock('@/state/voz/online/invites', async load => ({
  ...(await load<object>()),
  useSigInvites: () => ({waiting: phone.waiting, loaded: true}),
  useInvitePushes() {},
  useAnswerInvite: () => ({}),
}))
vi.mock('@/state/voz/online/kept-tables', () => ({
  useLeftSigTable: () => null,
  useLiveSigTable: () => null,
}))
vi.mock('@/state/voz/online/useGoOnline', () => ({useGoOnline: () => () => {}}))
vi.mock('@/state/voz/online/useJoinVozInvite', () => ({useJoinVozInvite: () => () => {}}))
vi.mock('@/state/voz/online/badge', () => ({useSigBadgeClear() {}}))
vi.mock('../banners/follow-banner', () => ({useSigFollowBanner() {}}))
vi.mock('../banners/invite-banner', () => ({showInviteBanner: phone.banner}))
/**
 * Loaded once the mocks are in place, so that both modules get the mocked hooks.
 */
const {VozNews} = await import('../banners/VozNews')
const {useSigHomeOnline} = await import('./useSigHomeOnline')

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

test('an invite from somebody blocked has neither a banner nor a card', () => {
  const news = () => (
    <I18nProvider i18n={i18n}>
      <VozNews />
    </I18nProvider>
  )
  // The first render has an empty list, so the invites arrive while the component is already
  // mounted.
  const {rerender} = render(news())
  phone.waiting = ['did:rude', 'did:kind'].map(did => ({
    id: did,
    code: 'TEAA',
    from: {did, name: did, avatar: null},
  }))
  rerender(news())
  expect(phone.banner.mock.calls.map(([{id}]) => id)).toEqual(['did:kind'])
  const {result} = renderHook(() => useSigHomeOnline({lobbyShown: true}))
  expect(result.current.waiting.map(({id}: SigInvite) => id)).toEqual(['did:kind'])
})
