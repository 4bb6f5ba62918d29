import type {ComponentType} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import {ServiceBookBar} from '@/components/posts/book-bar/ServiceBookBar'
import {ProductBuyBar} from '@/components/posts/buy-bar/ProductBuyBar'

interface Bar {
  View: ComponentType<{post: PostView; inFeed: boolean}>
  /** Whether it stands in the rows of feeds, too. */
  inFeeds: boolean
}

/**
 * What a post of a shop or a service offers between its content and its controls. Each looks by itself
 * whether the post is one of its own, and is a line here.
 */
const BARS: readonly Bar[] = [
  {View: ProductBuyBar, inFeeds: false},
  {View: ServiceBookBar, inFeeds: true},
]

export const PostBars = ({post, inFeed = false}: {post: PostView; inFeed?: boolean}) =>
  BARS.map(
    ({View, inFeeds}, index) =>
      (inFeeds || !inFeed) && <View key={index} post={post} inFeed={inFeed} />,
  )
