/*
 * Joins the fetched news items into stories, anew only when the data changes.
 */
import {useMemo} from 'react'
import {type Story, storiesOf} from '@/lib/news/stories'
import {type NewsItem, useNewsQuery} from '@/state/queries/news/news'

export type NewsStory = Story<NewsItem>

/**
 * One shared array keeps the memo steady and lets the identity check below tell "nothing arrived"
 * from an empty answer.
 */
const NOTHING: NewsItem[] = []

/** What the newsrooms tell, joined by what it is about. */
export function useNewsStories(live = true, enabled = true) {
  const {data = NOTHING, isLoading, isError, refetch} = useNewsQuery({live, enabled})
  const stories = useMemo(() => storiesOf(data), [data])
  return {stories, isLoading, isError: isError && data === NOTHING, refetch}
}
