import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useState} from 'react'
import type {StoryRecord} from '@/lib/stories/api/stories'
import {usePopularStoriesFor} from '@/state/stories/popular'
import {isKnownHost, useAuthorStoriesQuery} from '@/state/stories/queries/stories'

const NONE: readonly StoryRecord[] = []

/** The picture of a face that grows into the viewer stays for about as long. */
const PATIENCE_MS = 1000

/** Whether something has been waited for too long. */
function useIsLate(awaited: string | undefined) {
  const [late, setLate] = useState<string>()
  useEffect(() => {
    if (!awaited) return
    const timer = setTimeout(setLate, PATIENCE_MS, awaited)
    return () => clearTimeout(timer)
  }, [awaited])
  return awaited !== undefined && late === awaited
}

/** What somebody shows: their stories, or else what they have posted lately. */
export function useStoriesOf(did: string | undefined) {
  const {data, isLoading, failureCount, isError, isFetching, refetch} = useAuthorStoriesQuery(did)
  const told = data?.stories ?? NONE
  // Posts don't wait for a service that doesn't answer, nor long for one that is slow: most of those who
  // have stories there are known.
  const queryClient = useQueryClient()
  const isLate = useIsLate(isLoading && did && !isKnownHost(queryClient, did) ? did : undefined)
  const isWaiting = isLoading && !failureCount && !isLate
  const popular = usePopularStoriesFor(isWaiting || told.length ? undefined : did)
  const stories: readonly StoryRecord[] = told.length ? told : popular
  return {
    stories,
    isLoading: !stories.length && isFetching,
    hasFailed: !stories.length && isError,
    retry: () => void refetch(),
  }
}
