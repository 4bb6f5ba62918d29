import {keepPreviousData, type QueryClient, useQuery, useQueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {AnyProfileView, ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {IS_GAMES_APP} from '@/env'
import {fetchMirvakPdsProfile, isAppViewActorRefusal} from '@/lib/api/mirvak/pdsFallback'
import {cachedData, registerProfileFinder} from '@/state/cache/finders'
import {showNewFace} from '@/state/cache/profile-shadow'
import {STALE} from '@/state/queries'
import {inParts} from '@/state/queries/parts'
import {useAgent} from '@/state/session'
import {readDodaProfile} from './games'
import {overlaySelfPdsRecord} from './own-record'
import {useUnstableProfileViewCache} from './unstable'

const ROOT = 'profile'
const LIST_ROOT = 'profiles'

const HANDLE =
  /^([a-zA-Z0-9]([a-zA-Z0-9-]{0,61}[a-zA-Z0-9])?\.)+[a-zA-Z]([a-zA-Z0-9-]{0,61}[a-zA-Z0-9])?$/

export const RQKEY = (didOrHandle: string) => [ROOT, didOrHandle]
export const profilesQueryKey = (handles: string[]) => [LIST_ROOT, handles]

/** One account, by its DID or handle. With `select`, only what is taken of it draws anew whoever shows it. */
export function useProfileQuery<Taken = ProfileViewDetailed>({
  did = '',
  staleTime = STALE.SECONDS.FIFTEEN,
  select,
}: {
  did: string | undefined
  staleTime?: number
  select?: (profile: ProfileViewDetailed) => Taken
}) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const {getUnstableProfile} = useUnstableProfileViewCache()
  return useQuery({
    queryKey: RQKEY(did),
    async queryFn() {
      const profile = await readProfile(agent, did)
      const before = findProfileQueryData(queryClient, did) ?? getUnstableProfile(did)
      showNewFace(queryClient, before, profile)
      return profile
    },
    staleTime,
    select,
    refetchOnWindowFocus: true,
    placeholderData: () => getUnstableProfile(did) as ProfileViewDetailed | undefined,
    enabled: did.startsWith('did:') || HANDLE.test(did),
  })
}

async function readProfile(agent: Agent, actor: string): Promise<ProfileViewDetailed> {
  if (IS_GAMES_APP) return readGamesProfile(actor)
  try {
    const {data} = await agent.getProfile({actor})
    return await overlaySelfPdsRecord(agent, actor, data)
  } catch (error) {
    const kept = isAppViewActorRefusal(error) ? await fetchMirvakPdsProfile(actor) : undefined
    if (!kept) throw error
    return kept
  }
}

async function readGamesProfile(actor: string): Promise<ProfileViewDetailed> {
  const profile = await readDodaProfile(actor)
  if (!profile) throw new Error('Profile not found')
  return profile
}

/** Several accounts in one request. */
export function useProfilesQuery({
  handles,
  maintainData,
}: {
  handles: string[]
  /** Keeps the last list on screen while the next one loads. */
  maintainData?: boolean
}) {
  const agent = useAgent()
  return useQuery({
    queryKey: profilesQueryKey(handles),
    queryFn: () => readProfiles(agent, handles),
    staleTime: STALE.MINUTES.FIVE,
    placeholderData: maintainData ? keepPreviousData : undefined,
    // Nobody is known at once.
    initialData: handles.length ? undefined : {profiles: []},
  })
}

async function readProfiles(agent: Agent, actors: string[]) {
  if (IS_GAMES_APP) {
    const players = await Promise.all(actors.map(actor => readDodaProfile(actor).catch(() => {})))
    return {profiles: players.filter(player => player !== undefined)}
  }
  const ask = async (some: string[]) => (await agent.getProfiles({actors: some})).data.profiles
  return {profiles: await inParts(actors, ask)}
}

/** For links under a mouse; a finger gives no time for it, and the app's own road is `precacheProfile`. */
export function usePrefetchProfileQuery() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return (didOrHandle: string) =>
    queryClient.prefetchQuery({
      queryKey: RQKEY(didOrHandle),
      queryFn: async () =>
        IS_GAMES_APP
          ? readGamesProfile(didOrHandle)
          : (await agent.getProfile({actor: didOrHandle})).data,
      staleTime: STALE.SECONDS.THIRTY,
    })
}

/** A card knows but a part of an account: no figures, and of one's own profile perhaps not the words. */
export const isWhole = (profile: AnyProfileView) => 'postsCount' in profile

/** A view that is at hand becomes the profile's, unless something better is there already. */
export function precacheProfile(queryClient: QueryClient, profile: AnyProfileView) {
  for (const name of [profile.handle, profile.did]) {
    const queryKey = RQKEY(name)
    if (queryClient.getQueryData(queryKey)) continue
    queryClient.setQueryData(queryKey, profile)
    // It lacks fields: whoever shows it asks for the whole.
    void queryClient.invalidateQueries({queryKey, refetchType: 'none'})
  }
}

export function findProfileQueryData(
  queryClient: QueryClient,
  did: string,
): ProfileViewDetailed | undefined {
  return queryClient.getQueryData(RQKEY(did))
}

export const findAllProfilesInQueryData = registerProfileFinder(function* (
  queryClient: QueryClient,
  did: string,
) {
  for (const profile of cachedData<ProfileViewDetailed>(queryClient, ROOT)) {
    if (profile.did === did) yield profile
  }
  for (const {profiles} of cachedData<{profiles: ProfileViewDetailed[]}>(queryClient, LIST_ROOT)) {
    for (const profile of profiles) if (profile.did === did) yield profile
  }
})
