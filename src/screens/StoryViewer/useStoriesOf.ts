import type {StoryRecord} from '@/lib/api/mirvak/stories'
import {useAuthorStoriesQuery} from '@/state/queries/stories/stories'
import {usePopularStoriesFor} from '@/state/stories/popular'

const NONE: readonly StoryRecord[] = []

/** What somebody shows: their stories, or else what they have posted lately. */
export function useStoriesOf(did: string | undefined) {
  const {data, isLoading, failureCount, isError, isFetching, refetch} = useAuthorStoriesQuery(did)
  const told = data?.stories ?? NONE
  // Posts don't wait for a service that doesn't answer.
  const isWaiting = isLoading && !failureCount
  const popular = usePopularStoriesFor(isWaiting || told.length ? undefined : did)
  const stories: readonly StoryRecord[] = told.length ? told : popular
  return {
    stories,
    isLoading: !stories.length && isFetching,
    hasFailed: !stories.length && isError,
    retry: () => void refetch(),
  }
}
