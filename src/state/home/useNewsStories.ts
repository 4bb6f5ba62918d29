import {moderatePost} from '@/atproto/moderation/decide'
import {type Story, storiesOf} from '@/lib/home/news/stories'
import {type NewsItem, useNewsQuery} from '@/state/home/queries/news/news'
import {useModerationOpts} from '@/state/moderation/options'

export type NewsStory = Story<NewsItem>

const NOTHING: NewsItem[] = []

/** What the newsrooms tell, joined by what it is about, without what the reader keeps out of lists. */
export function useNewsStories(live = true, enabled = true) {
  const {data = NOTHING, isLoading, isError, refetch} = useNewsQuery({live, enabled})
  const opts = useModerationOpts()
  const stories = storiesOf(
    data.filter(({post}) => opts && !moderatePost(post, opts).ui('contentList').filter),
  )
  return {
    stories,
    isLoading: isLoading || (data !== NOTHING && !opts),
    isError: isError && data === NOTHING,
    refetch,
  }
}
