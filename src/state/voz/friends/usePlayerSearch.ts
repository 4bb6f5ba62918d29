/*
 * Searches for players as somebody types and keeps recent answers in a small map outside React.
 * The typed text is cleaned, held back until it rests, and looked up in that map before the server
 * is asked.
 */
import {keepPreviousData, useQuery} from '@tanstack/react-query'
import {registerAccountReset} from '@/base/account-scope'
import {useDebouncedValue} from '@/lib/async/slow-values'
import {searchPlayers} from '@/lib/voz/api/friends'
import {SEARCH_PAUSE_MS, serverQuery} from '@/lib/voz/people/search'
import type {SigPersonRow} from '@/lib/voz/table/invites'

const KEPT_MS = 60_000
const KEPT = 40

const answers = new Map<string, {people: SigPersonRow[]; at: number}>()
registerAccountReset('sig-player-search', () => answers.clear())

async function find(query: string): Promise<SigPersonRow[]> {
  const kept = answers.get(query)
  // A failed search never gets into the map, so trying again does ask the server.
  if (kept && Date.now() - kept.at < KEPT_MS) return kept.people
  const people = await searchPlayers(query)
  // A Map keeps a key's first place when it is set again. Deleting it first moves it to the end,
  // among the newest.
  answers.delete(query)
  answers.set(query, {people, at: Date.now()})
  // Goes from the oldest on: with 41 answers, one is dropped.
  for (const oldest of answers.keys()) {
    if (answers.size <= KEPT) break
    answers.delete(oldest)
  }
  return people
}

/** Players whose name holds what is typed, once the typing pauses. */
export function usePlayerSearch(typed: string) {
  const wanted = serverQuery(typed)
  const asked = useDebouncedValue(wanted, SEARCH_PAUSE_MS)
  const {data, isFetching, isError, refetch} = useQuery({
    queryKey: ['sig-players-found', asked],
    queryFn: () => find(asked),
    enabled: !!wanted && !!asked,
    placeholderData: keepPreviousData,
    gcTime: 0,
    retry: false,
  })
  return {
    people: wanted ? (data ?? []) : [],
    /** An answer is on its way, or will be asked for in a moment. */
    isLoading: !!wanted && (isFetching || asked !== wanted),
    isFailed: !!wanted && isError,
    retry: () => void refetch(),
  }
}
