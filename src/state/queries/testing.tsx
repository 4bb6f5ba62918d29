import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, renderHook, waitFor} from '@testing-library/react'
import {type PropsWithChildren, useState} from 'react'
import {setting} from '@/env/settings'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {Provider as OptionsProvider} from '@/state/moderation/options'
import * as persisted from '@/state/persisted'
import {
  type SessionApi,
  Provider as SessionProvider,
  useAgent,
  useSession,
  useSessionApi,
} from '@/state/session'
import {useMirvakUserRegistration} from '@/state/session/backend/registration'
import {currentAccount} from '@/state/session/current-account'
import {queryClient} from './client'
import {QueryProvider} from './QueryProvider'

interface Person {
  did: string
  handle: string
  password: string
  host: string
}

i18n.loadAndActivate({locale: 'en', messages: {}})

let api: SessionApi
let waitsFor: string | undefined

/** What is tested begins when the person is signed in, and stays whoever comes after. */
function Probe({children}: PropsWithChildren) {
  api = useSessionApi()
  const did = useSession().currentAccount?.did
  const [hasBegun, setHasBegun] = useState(!waitsFor)
  if (!hasBegun && did === waitsFor) setHasBegun(true)
  return hasBegun && children
}

/** The providers that hooks of the data layer stand in, as the app has them. */
export function App({children}: PropsWithChildren) {
  return (
    <SessionProvider>
      <QueryProvider>
        <OptionsProvider>
          <I18nProvider i18n={i18n}>
            <Probe>{children}</Probe>
          </I18nProvider>
        </OptionsProvider>
      </QueryProvider>
    </SessionProvider>
  )
}

export async function signIn({did, handle, password, host}: Person) {
  const service = setting(host === 'own' ? 'MIRVAK_SERVICE' : 'ZUDI_SERVICE')
  await api.login({service, identifier: handle, password, authFactorToken: ''}, 'LoginForm')
  await waitFor(() => {
    if (currentAccount.get()?.did !== did) throw new Error('Not signed in yet')
  })
}

/** The own backend knows who is there, as it does in the app. */
export function useBackend() {
  const {did} = useAgent()
  if (did) getMirvakApiClient().setDid(did)
  useMirvakUserRegistration()
}

export const signOut = () => api.logoutCurrentAccount('Settings')

/**
 * Runs hooks of the data layer in a started app, for somebody or for a guest. `find` waits until they
 * give what is looked for.
 */
export async function openApp<T>(person: Person | undefined, useHooks: () => T) {
  await persisted.init()
  await persisted.write('session', {accounts: []})
  waitsFor = person?.did
  const {result, rerender} = renderHook(useHooks, {wrapper: App})
  if (person) await signIn(person)
  await waitFor(() => {
    if (result.current === null) throw new Error('Not drawn yet')
  })
  return {
    get now() {
      return result.current
    },
    redraw: rerender,
    async find<Found>(look: (now: T) => Found | undefined | false | null): Promise<Found> {
      let found: Found | undefined | false | null
      await waitFor(() => {
        found = look(result.current)
        if (!found) throw new Error('Not there yet')
      })
      return found as Found
    },
  }
}

export function closeApp() {
  cleanup()
  queryClient.clear()
  currentAccount.set(undefined)
}
