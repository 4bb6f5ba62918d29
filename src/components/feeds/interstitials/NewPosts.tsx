/*
 * Draws each newly written post as a normal feed item, in the order of the list of addresses. Each
 * one loads by itself, so a slow post doesn't hold up the others.
 */
import {PostFeedItem} from '@/components/posts/PostFeedItem'
import {useNewPosts} from '@/state/composer/new-posts'
import {useModerationOpts} from '@/state/moderation/options'
import {usePostQuery} from '@/state/posts/queries/query'
import {toSliceItem} from '@/state/search/queries/hydrate'

/** What one has just written, below the field in which it was. */
export const NewPosts = () => useNewPosts().map(uri => <NewPost key={uri} uri={uri} />)

function NewPost({uri}: {uri: string}) {
  const {data: post} = usePostQuery(uri, true)
  const opts = useModerationOpts()
  // Stays falsy until both the post and the moderation options are there, and nothing is drawn
  // meanwhile.
  const item = post && opts && toSliceItem(post, opts)
  return item ? <PostFeedItem {...item} rootPost={item.post} /> : null
}
