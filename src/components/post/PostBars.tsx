import type {ComponentType} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'

/**
 * What a post of a shop or a service offers between its content and its controls. Each looks by itself
 * whether the post is one of its own, and is a line here.
 */
const BARS: readonly ComponentType<{post: PostView}>[] = []

export const PostBars = ({post}: {post: PostView}) =>
  BARS.map((Bar, index) => <Bar key={index} post={post} />)
