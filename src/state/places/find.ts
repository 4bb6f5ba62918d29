import {useQuery} from '@tanstack/react-query'
import {useDebouncedValue} from '@/lib/async/slow-values'
import {findPlaces, type Point} from '@/lib/places/geocode'
import {countsAsSearch} from '@/lib/strings/limits'
import {STALE} from '@/state/queries'

/** The geocoder is asked once the typing pauses. */
const PAUSE = 300

/** Typing goes on: what was found so far still fits somewhat. */
const goesOn = (words: string, before: unknown) =>
  typeof before === 'string' &&
  before !== '' &&
  (words.startsWith(before) || before.startsWith(words))

interface Options {
  scope?: 'address' | 'area'
  limit?: number
  near?: Point
}

/** Places for what somebody types. What was found for shorter words stays until the next answer. */
export function useFoundPlaces(typed: string, {scope = 'address', limit, near}: Options = {}) {
  const words = typed.trim()
  const isWanted = countsAsSearch(words)
  const settled = useDebouncedValue(words, PAUSE)
  const query = useQuery({
    queryKey: ['found-places', settled, scope, limit, near?.lat, near?.lng],
    queryFn: ({signal}) => findPlaces(settled, {scope, limit, near, signal}),
    enabled: isWanted && countsAsSearch(settled),
    staleTime: STALE.MINUTES.FIVE,
    placeholderData: (before, last) => (goesOn(settled, last?.queryKey[1]) ? before : undefined),
    retry: false,
  })
  const {isError, refetch} = query
  const places = (isWanted && goesOn(words, settled) && query.data) || []
  const isPending = isWanted && (settled !== words || query.isFetching)
  return {
    places,
    isPending,
    /** The geocoder gave no answer: not the same as knowing no such place. */
    hasFailed: isWanted && isError && !isPending,
    isNone: isWanted && !isError && !isPending && places.length === 0,
    retry: () => void refetch(),
  }
}
