import {type QueryClient, replaceEqualDeep, useQuery, useQueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import {anything, need, row, text} from '@/atproto/lexicon/read'
import {DEFAULT_LOGGED_OUT_LABEL_PREFERENCES} from '@/atproto/moderation/guest-labels'
import type {ModerationPrefs} from '@/atproto/moderation/types'
import {firstScreen} from '@/base/first-screen'
import {APP_VERSION} from '@/env'
import {MIRVAK_AGE_POLICY} from '@/lib/age/policy'
import {getAge} from '@/lib/strings/dates'
import {settleWithin} from '@/platform/settle'
import {useAgeAssurance} from '@/state/age/age-assurance'
import {whileSignedIn} from '@/state/cache/toggle'
import {PERSISTED_QUERY_GCTIME, STALE} from '@/state/queries'
import {useAgent} from '@/state/session'
import {saveLabelers} from '@/state/session/agent/moderation'
import {currentAccount} from '@/state/session/current-account'
import {Storage} from '@/storage'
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

const kept = {
  queryKey: preferencesQueryKey,
  gcTime: PERSISTED_QUERY_GCTIME,
  structuralSharing: (before: unknown, now: unknown) =>
    replaceEqualDeep(before, withKnownDate(before, now)),
}

/** For rows, which come by the hundred: a part of the preferences as they are known. It never asks. */
export const useKnownPreferences = <Part>(select: (known: UsePreferencesQueryResponse) => Part) =>
  useQuery<UsePreferencesQueryResponse, Error, Part>({...kept, enabled: false, select}).data

export function usePreferencesQuery() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const age = useAgeAssurance()
  const restricted = MIRVAK_AGE_POLICY
    ? age.flags.adultContentDisabled
    : age.state.access !== age.Access.Full
  return useQuery({
    ...kept,
    queryFn: () => fetchPreferences(queryClient, agent),
    staleTime: STALE.SECONDS.FIFTEEN,
    refetchOnWindowFocus: true,
    select: restricted ? restrict : revive,
  })
}

/** Nearly everything waits for the preferences: after this, those of the last run hold for now. */
const PATIENCE = 1000

interface LastKnown {
  /** Another version of the app may have kept them in another form. */
  version: string
  did: string
  preferences: UsePreferencesQueryResponse
}

const readLastKnown = row<LastKnown>({
  version: need(text),
  did: need(text),
  preferences: need(anything),
})
const lastKnown = new Storage({id: 'last_preferences'})
const LAST = ['last']
currentAccount.subscribe(account => {
  if (!account) lastKnown.remove(LAST)
})

async function fetchPreferences(
  queryClient: QueryClient,
  agent: Agent,
): Promise<UsePreferencesQueryResponse> {
  const {did} = agent
  if (!did) return DEFAULT_LOGGED_OUT_PREFERENCES
  const isCurrent = whileSignedIn()
  const loading = loadPreferences(agent, did).then(preferences => {
    if (isCurrent())
      lastKnown.set(LAST, {version: APP_VERSION, did, preferences} satisfies LastKnown)
    return preferences
  })
  const last = lastKnown.get(LAST, readLastKnown)
  const isOfUse = last?.version === APP_VERSION && last.did === did
  if (!isOfUse || queryClient.getQueryData(preferencesQueryKey)) return loading
  const inTime = await settleWithin(PATIENCE, loading, undefined)
  if (inTime) return inTime
  loading.then(
    () => void (isCurrent() && invalidatePreferences(queryClient)),
    () => {},
  )
  return last.preferences
}

async function loadPreferences(agent: Agent, did: string): Promise<UsePreferencesQueryResponse> {
  await firstScreen()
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
  // It also sees what readers select, which can be nothing.
  const birthDate = (now as UsePreferencesQueryResponse | null | undefined)?.birthDate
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
