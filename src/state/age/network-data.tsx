/*
 * Fetches the network's age rules, the account's verification state and its birth date as three
 * queries, and joins them into one answer for the components below. The joined data goes into one
 * context as it is, and the access and flags worked out from it go into another, which
 * `useAgeAssurance` reads outside the own age policy. Coming back to the app can refresh the
 * verification state. The queries are off under the own age policy, and those for an account wait
 * until one is signed in.
 */
import {useQuery} from '@tanstack/react-query'
import {type ReactNode, useEffect} from 'react'
import {IS_DEV, IS_GAMES_APP} from '@/env'
import {MIRVAK_MIN_AGE} from '@/lib/age/limits'
import {AgeAssuranceAccess, logger, MIRVAK_AGE_POLICY} from '@/lib/age/policy'
import {type AgeConfig, findRegion} from '@/lib/age/regions'
import {getAge} from '@/lib/strings/dates'
import {onAppStateChange} from '@/platform/app-state'
import {useGeolocation} from '@/state/device/geolocation'
import {ageAssuranceOverrides} from '@/state/device/test-overrides'
import {STALE} from '@/state/queries'
import {queryClient} from '@/state/queries/client'
import {useAgent} from '@/state/session'
import {NetworkAgeAssuranceContext} from './age-assurance'
import {configKey, otherRequiredDataKey, type ServerState, serverStateKey} from './network-cache'
import {
  type AgeAssuranceData,
  AgeAssuranceDataContext,
  networkAgeAssuranceState,
} from './network-context'
import {
  getConfig,
  getOtherRequiredData,
  getServerState,
  getStoredPlace,
  refetchServerState,
} from './network-fetch'

/** The games edition asks no region for more than the default one does. */
const GAMES_CONFIG: AgeConfig = ageAssuranceOverrides.enabled
  ? ageAssuranceOverrides.config
  : {regions: []}

const REFETCH_AFTER = 100

/**
 * The games edition never asks for the configuration, because the provider uses `GAMES_CONFIG`
 * there.
 */
export const useConfigQuery = () =>
  useQuery({
    queryKey: configKey,
    queryFn: getConfig,
    enabled: !MIRVAK_AGE_POLICY && !IS_GAMES_APP,
    staleTime: IS_DEV ? 5000 : STALE.HOURS.ONE,
  })

/** Whether a verification may have ended while the app was away. */
function mayHaveChanged(did: string): boolean {
  const server = queryClient.getQueryData<ServerState | null>(serverStateKey(did))
  const config = queryClient.getQueryData<AgeConfig>(configKey)
  // An assured account has nothing left to wait for, and neither has a place without a region in
  // the rules. An account with no cached state passes the first test.
  return server?.state.status !== 'assured' && !!findRegion(config, getStoredPlace() ?? {})
}

export function useServerStateQuery() {
  const agent = useAgent()
  const did = agent.did ?? ''
  const enabled = !MIRVAK_AGE_POLICY && did !== ''
  useEffect(() => {
    if (!enabled) return
    let timer: ReturnType<typeof setTimeout> | undefined
    // The error is caught here because the timer that starts this has nobody to hand it to.
    const refetch = () =>
      refetchServerState({agent}).catch(error => {
        logger.warn('refetchServerState: failed', {safeMessage: String(error)})
      })
    const returning = onAppStateChange(state => {
      // Each change of app state cancels the waiting refetch, so leaving again within 100 ms sends
      // no request, and quick switches do not pile up.
      clearTimeout(timer)
      if (state === 'active' && mayHaveChanged(did)) timer = setTimeout(refetch, REFETCH_AFTER)
    })
    // Without this cleanup a timer or listener of the previous account would go on after the agent
    // changes.
    return () => {
      clearTimeout(timer)
      returning.remove()
    }
  }, [agent, did, enabled])
  const queryKey = serverStateKey(did)
  // The query function falls back to the cached value and then to null, since a query may not
  // resolve to undefined.
  return useQuery({
    queryKey,
    // No answer takes nothing away from what is known.
    queryFn: async () =>
      (await getServerState({agent})) ?? queryClient.getQueryData<ServerState>(queryKey) ?? null,
    enabled,
    staleTime: STALE.HOURS.ONE,
  })
}

export function useOtherRequiredDataQuery() {
  const agent = useAgent()
  const did = agent.did ?? ''
  return useQuery({
    queryKey: otherRequiredDataKey(did),
    // This call also has a side effect: it may store the time from which the next change of birth
    // date counts.
    queryFn: () => getOtherRequiredData({agent}),
    enabled: !MIRVAK_AGE_POLICY && did !== '',
    staleTime: STALE.HOURS.ONE,
  })
}

/** Stands above everything that asks `useAgeAssurance`. */
export function AgeAssuranceDataProvider({children}: {children: ReactNode}) {
  const {data: fetched} = useConfigQuery()
  const {data: server} = useServerStateQuery()
  const {data: other} = useOtherRequiredDataQuery()
  const birthdate = other?.birthdate
  // What has not arrived stays undefined. Without a configuration the access is safe with the
  // error "config"; without a birth date no age is declared, so rules about a declared age have
  // nothing to go by.
  const known: AgeAssuranceData = {
    config: IS_GAMES_APP ? GAMES_CONFIG : fetched,
    state: server?.state,
    data: {
      accountCreatedAt: server?.metadata.accountCreatedAt,
      declaredAge: birthdate ? getAge(new Date(birthdate)) : undefined,
      birthdate,
    },
  }
  const state = networkAgeAssuranceState(known, useGeolocation())
  // A place may open itself to younger people: adult content stays closed to them.
  const isAdult = (known.data.declaredAge ?? 0) >= MIRVAK_MIN_AGE
  // Both conditions must hold to open adult content: full access and an age of at least
  // `MIRVAK_MIN_AGE`. An unknown age counts as 0, so full access alone is not enough.
  const flags = {adultContentDisabled: state.access !== AgeAssuranceAccess.Full || !isAdult}
  return (
    <AgeAssuranceDataContext value={known}>
      <NetworkAgeAssuranceContext value={{state, flags}}>{children}</NetworkAgeAssuranceContext>
    </AgeAssuranceDataContext>
  )
}
