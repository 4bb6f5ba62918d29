import {type QueryClient, replaceEqualDeep, useQuery} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {ModerationPrefs} from '@/atproto/moderation/types'
import {DEFAULT_LOGGED_OUT_LABEL_PREFERENCES} from '@/lib/social-constants'
import {getAge} from '@/lib/strings/dates'
import {useAgeAssurance} from '@/state/age/age-assurance'
import {MIRVAK_AGE_POLICY} from '@/state/age/policy'
import {PERSISTED_QUERY_GCTIME, STALE} from '@/state/queries'
import {useAgent} from '@/state/session'
import {saveLabelers} from '@/state/session/agent/moderation'
import {
  DEFAULT_HOME_FEED_PREFS,
  DEFAULT_LOGGED_OUT_PREFERENCES,
  DEFAULT_THREAD_VIEW_PREFS,
  type UsePreferencesQueryResponse,
} from './defaults'
import {readFeeds} from './saved-feeds'

export const preferencesQueryKey = ['preferences']

export const invalidatePreferences = (queryClient: QueryClient) =>
  queryClient.invalidateQueries({queryKey: preferencesQueryKey})

export function usePreferencesQuery() {
  const agent = useAgent()
  const age = useAgeAssurance()
  const restricted = MIRVAK_AGE_POLICY
    ? age.flags.adultContentDisabled
    : age.state.access !== age.Access.Full
  return useQuery({
    queryKey: preferencesQueryKey,
    queryFn: () => fetchPreferences(agent),
    staleTime: STALE.SECONDS.FIFTEEN,
    gcTime: PERSISTED_QUERY_GCTIME,
    refetchOnWindowFocus: true,
    structuralSharing: (before, now) => replaceEqualDeep(before, withKnownDate(before, now)),
    select: restricted ? restrict : revive,
  })
}

async function fetchPreferences(agent: Agent): Promise<UsePreferencesQueryResponse> {
  const {did} = agent
  if (!did) return DEFAULT_LOGGED_OUT_PREFERENCES
  const preferences = await agent.getPreferences()
  void saveLabelers(
    did,
    preferences.moderationPrefs.labelers.map(labeler => labeler.did),
  )
  const {birthDate, savedFeeds, feedViewPrefs, threadViewPrefs} = preferences
  return {
    ...preferences,
    savedFeeds: readFeeds(savedFeeds),
    feedViewPrefs: {...DEFAULT_HOME_FEED_PREFS, ...feedViewPrefs.home},
    threadViewPrefs: {...DEFAULT_THREAD_VIEW_PREFS, ...threadViewPrefs},
    userAge: birthDate && getAge(birthDate),
  }
}

/** Two dates are never the same object: an answer without news would draw the whole app anew. */
function withKnownDate(before: unknown, now: unknown) {
  const known = (before as UsePreferencesQueryResponse | undefined)?.birthDate
  const {birthDate} = now as UsePreferencesQueryResponse
  const isKnown = known && birthDate && new Date(known).getTime() === new Date(birthDate).getTime()
  return isKnown ? {...(now as object), birthDate: known} : now
}

/** A patched copy may hold the date as text; readers always get a date. */
function revive(data: UsePreferencesQueryResponse): UsePreferencesQueryResponse {
  const {birthDate} = data
  if (!birthDate || birthDate instanceof Date) return data
  return {...data, birthDate: new Date(birthDate)}
}

/** Only what is read is restricted: the stored preferences stand again when the restriction goes. */
function restrict(data: UsePreferencesQueryResponse): UsePreferencesQueryResponse {
  return {
    ...revive(data),
    moderationPrefs: makeAgeRestrictedModerationPrefs(data.moderationPrefs),
  }
}

export function makeAgeRestrictedModerationPrefs(prefs: ModerationPrefs): ModerationPrefs {
  return {
    ...prefs,
    adultContentEnabled: false,
    labels: DEFAULT_LOGGED_OUT_LABEL_PREFERENCES,
  }
}
