/*
 * Recommends accounts in two steps: the app's backend names dids for a country, then the network
 * gives their profiles in groups. Those the reader has a tie with are dropped at the end, and the
 * result is cached per country.
 */
import {type QueryClient, useQuery} from '@tanstack/react-query'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {fetchWithin} from '@/base/fetch-within'
import {MIRVAK_API_URL} from '@/env'
import {withQuery} from '@/lib/api/mirvak/client'
import {cachedData, registerProfileFinder} from '@/state/cache/finders'
import {useGeolocation} from '@/state/device/geolocation'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'

export const pinnedAccountsQueryKey = ['pinned-accounts']

/** As many accounts as the network gives at once. */
const CHUNK = 25

/**
 * A refusal is read as an empty object and so gives no dids. An error thrown by the fetch itself
 * is not caught here and fails the query.
 */
async function fetchPinnedDids(country: string | undefined): Promise<string[]> {
  const path = withQuery('/xrpc/app.mirvak.feed.getPinnedAccounts', {country})
  const {dids = []}: {dids?: string[]} = await fetchWithin(MIRVAK_API_URL + path, response =>
    response.ok ? response.json() : {},
  )
  return dids
}

/**
 * A profile without viewer details counts as new.
 */
const isNew = ({viewer}: ProfileViewDetailed) =>
  !(viewer?.following || viewer?.muted || viewer?.blocking || viewer?.blockedBy)

/** Whom the app recommends in the reader's country, without those whom the reader knows already. */
export function usePinnedAccountsQuery() {
  const agent = useAgent()
  const {countryCode} = useGeolocation()
  return useQuery({
    queryKey: [...pinnedAccountsQueryKey, countryCode ?? 'unknown'],
    queryFn: async () => {
      const dids = await fetchPinnedDids(countryCode)
      const profiles: ProfileViewDetailed[] = []
      // The groups are asked for one after another, which keeps the backend's order: 60 dids go as
      // 0 to 24, 25 to 49 and 50 to 59.
      for (let i = 0; i < dids.length; i += CHUNK) {
        // A group that fails adds nobody, and the others still count.
        const answer = await agent.getProfiles({actors: dids.slice(i, i + CHUNK)}).catch(() => null)
        profiles.push(...(answer?.data.profiles ?? []))
      }
      return profiles.filter(profile => profile.did !== agent.did && isNew(profile))
    },
    staleTime: STALE.MINUTES.FIVE,
  })
}

export const findAllProfilesInQueryData = registerProfileFinder(function* (
  queryClient: QueryClient,
  did: string,
) {
  const [root] = pinnedAccountsQueryKey
  for (const profiles of cachedData<ProfileViewDetailed[]>(queryClient, root)) {
    for (const profile of profiles) if (profile.did === did) yield profile
  }
})
