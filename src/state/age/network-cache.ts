/*
 * Defines the query keys and shapes of the cached age data, and hooks that change those entries
 * for the current account without a fetch. The fetching code and the queries use the same keys, so
 * a patch reaches whoever reads them. Signed out, a patch does nothing.
 */
import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import type {AgeState} from '@/atproto/lexicon/ageassurance'
import {MIRVAK_AGE_POLICY} from '@/lib/age/policy'
import {PERSISTED_QUERY_ROOT} from '@/state/queries'
import {useSession} from '@/state/session'

export interface ServerState {
  state: AgeState
  metadata: {accountCreatedAt?: string}
}

export interface OtherRequiredData {
  /** ISO text. */
  birthdate?: string
}

export const ROOT = [PERSISTED_QUERY_ROOT, 'age-assurance']
export const configKey = [...ROOT, 'config']
export const serverStateKey = (did: string) => [...ROOT, 'server-state', did]
export const otherRequiredDataKey = (did: string) => [...ROOT, 'other-required-data', did]

/** Changes what is cached for the current account. Under the own age policy nobody would read it. */
function usePatch<Patch>(patch: (queryClient: QueryClient, did: string, change: Patch) => void) {
  const queryClient = useQueryClient()
  const did = useSession().currentAccount?.did
  return (change: Patch) => {
    if (did && !MIRVAK_AGE_POLICY) patch(queryClient, did, change)
  }
}

export const usePatchServerState = () =>
  usePatch<AgeState>((queryClient, did, state) => {
    // The order of the spreads matters: old metadata replaces the empty default, and the new state
    // replaces the old one. With nothing cached the result is `{metadata: {}, state}`.
    queryClient.setQueryData<ServerState | null>(serverStateKey(did), old => ({
      metadata: {},
      ...old,
      state,
    }))
  })

export const usePatchOtherRequiredData = () =>
  usePatch<OtherRequiredData>((queryClient, did, change) => {
    // Fields that the change does not name stay as they were.
    queryClient.setQueryData<OtherRequiredData>(otherRequiredDataKey(did), old => ({
      ...old,
      ...change,
    }))
  })
