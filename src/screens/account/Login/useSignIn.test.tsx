import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, renderHook} from '@testing-library/react'
import type {ReactNode} from 'react'
import {expect, test, vi} from 'vitest'
import type {SessionAccount} from '@/state/session'
import {useSignIn} from './useSignIn'

const login = vi.fn(async (_fields: {identifier: string}) => {})
const setActiveStarterPack = vi.fn()
vi.mock('@/state/session', async original => ({
  ...(await original<object>()),
  useSessionApi: () => ({login}),
}))
vi.mock('@/state/account/logged-out/starter-pack', () => ({
  useSetActiveStarterPack: () => setActiveStarterPack,
}))
vi.mock('@/state/notifications/push/network-hooks', () => ({
  useRequestNotificationsPermission: () => async () => {},
}))
i18n.loadAndActivate({locale: 'en', messages: {}})
const wrapper = ({children}: {children: ReactNode}) => (
  <I18nProvider i18n={i18n}>{children}</I18nProvider>
)

const account = {did: 'did:plc:nour', handle: 'nour.old.test'} as SessionAccount

test.each([
  ['the name of a saved account', 'nour.old.test', 'did:plc:nour'],
  ['another name in its place', 'Salma', 'salma.mirvak.test'],
])('%s signs in, and takes no starter pack along', async (_, identifier, sent) => {
  const typed = {current: {identifier, password: 'secret', account}}
  const nothing = () => {}
  const {result} = renderHook(
    () =>
      useSignIn({
        typed,
        serviceUrl: 'https://pds.mirvak.test',
        serviceDescription: {did: 'did:web:x', availableUserDomains: ['.mirvak.test']},
        onCodeNeeded: nothing,
        onAttemptSuccess: nothing,
        onAttemptFailed: nothing,
      }),
    {wrapper},
  )
  await act(() => result.current.signIn(''))
  expect(login.mock.lastCall?.[0].identifier).toBe(sent)
  expect(setActiveStarterPack).toHaveBeenLastCalledWith(undefined)
})
