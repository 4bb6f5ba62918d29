import {SUGGESTED} from '@/state/home/explore/tabs'
import {useForYouGridPosts} from '@/state/home/queries/explore/for-you'
import {GridState} from '../sentence/GridState'
import {CommunityPage} from './CommunityPage'
import {type PageProps, PostsPage} from './PostsPage'

/** What was picked for the reader. Where nobody has anything to suggest, what happens around them. */
export function ForYouPage(page: PageProps) {
  const {hasNothingPicked, ...feed} = useForYouGridPosts(true)
  if (hasNothingPicked) return <CommunityPage {...page} onRefresh={feed.refetch} />
  return (
    <PostsPage
      {...page}
      testID={`explore-${SUGGESTED}`}
      feed={feed}
      renderState={state => <GridState {...state} />}
    />
  )
}
