import type {Ref} from 'react'
import type {PageProps} from '@/components/Pager/PagerItem'
import type {PageHandle} from '@/components/Pager/usePageTop'
import {type FeedDescriptor, parseFeed} from '@/lib/feeds/api/descriptor'
import type {VideoFeedSource} from '@/state/videos/source'
import type {TileChoice} from './grid-tiles'
import {type EmptyGrid, ProfileGridView} from './ProfileGridView'
import {useProfileFeedGrid} from './useProfileFeedGrid'

interface Props extends PageProps, EmptyGrid, TileChoice {
  ref?: Ref<PageHandle>
  feed: FeedDescriptor
  ignoreFilterFor?: string
}

/** What there is to see in a feed of a profile. */
export function ProfileGridSection({
  feed,
  ignoreFilterFor,
  repostsOnly,
  excludeReposts,
  ...view
}: Props) {
  const grid = useProfileFeedGrid(feed, {ignoreFilterFor, repostsOnly, excludeReposts})
  return <ProfileGridView {...view} testID="postsFeed" grid={grid} source={sourceOf(feed)} />
}

/** A video that is opened is followed by the account's others. */
function sourceOf(feed: FeedDescriptor): VideoFeedSource | undefined {
  const {kind, subject, filter} = parseFeed(feed)
  return kind === 'author' && filter ? {type: 'author', did: subject, filter} : undefined
}
