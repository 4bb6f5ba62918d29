import type {QueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import {createLastWish} from '@/base/last-wish'
import {putMyInterests} from '@/lib/assistant/api/ask-hub'
import {whileSignedIn} from '@/state/cache/toggle'
import {createGetSuggestedFeedsQueryKey} from '@/state/feeds/queries/source/suggested-feeds'
import {createSuggestedStarterPacksQueryKey} from '@/state/home/queries/explore/starter-packs'
import {createGetSuggestedUsersQueryKey} from '@/state/people/queries/graph/suggested-users'
import type {UsePreferencesQueryResponse} from '@/state/queries/preferences/defaults'
import {preferencesQueryKey} from '@/state/queries/preferences/query'

const REST_MS = 1500

/** What the network suggests to the account for its interests. */
const SUGGESTIONS = [
  createSuggestedStarterPacksQueryKey(),
  createGetSuggestedFeedsQueryKey(),
  createGetSuggestedUsersQueryKey({}),
]

const isSame = (a: readonly string[], b: readonly string[]) =>
  a.length === b.length && b.every(tag => a.includes(tag))

interface Options {
  agent: Agent
  queryClient: QueryClient
  onSaving: (isSaving: boolean) => void
  /** Hears how a save ended, unless the account has changed since. */
  onEnd: (error?: unknown) => void
}

/**
 * Saves the account's interests once the finger has rested, and at once when `flush` is called. Nothing
 * of one account is written for the next.
 */
export function createInterestsSaver({agent, queryClient, onSaving, onEnd}: Options) {
  const isCurrent = whileSignedIn()
  let waiting: {tags: string[]; timer: ReturnType<typeof setTimeout>} | undefined

  async function write(tags: string[]) {
    await agent.setInterestsPref({tags})
    if (!isCurrent()) return
    await putMyInterests(tags).catch(() => {})
    if (!isCurrent()) return
    await queryClient.invalidateQueries({queryKey: ['my-interests']}, {throwOnError: true})
    queryClient.setQueriesData<UsePreferencesQueryResponse>(
      {queryKey: preferencesQueryKey},
      known => known && {...known, interests: {...known.interests, tags}},
    )
    await Promise.all(
      SUGGESTIONS.map(queryKey =>
        queryClient.resetQueries({queryKey, exact: true}, {throwOnError: true}),
      ),
    )
  }

  const save = createLastWish(async (tags: string[]) => {
    const known = queryClient.getQueryData<UsePreferencesQueryResponse>(preferencesQueryKey)
    if (!isCurrent() || isSame(tags, known?.interests.tags ?? [])) return
    onSaving(true)
    try {
      await write(tags)
      if (isCurrent()) onEnd()
    } catch (error) {
      if (isCurrent()) onEnd(error)
    } finally {
      onSaving(false)
    }
  })

  const flush = () => {
    if (!waiting) return
    const {tags, timer} = waiting
    clearTimeout(timer)
    waiting = undefined
    void save(tags)
  }
  return {
    choose(tags: string[]) {
      clearTimeout(waiting?.timer)
      waiting = {tags, timer: setTimeout(flush, REST_MS)}
    },
    flush,
  }
}
