import {moderatePost} from '@/atproto/moderation/decide'
import type {ModerationPrefs} from '@/atproto/moderation/types'
import type {FeedItem} from '@/lib/feeds/api/types'

/**
 * For readers who are not signed in. A page of posts that are all kept from them says so instead of
 * standing there empty; the name in the error tells the feed list to ask them to sign in.
 */
export function assertSomePostsPassModeration(feed: FeedItem[], prefs: ModerationPrefs) {
  const passes = ({post}: FeedItem) => {
    const {filter, blur, noOverride} = moderatePost(post, {prefs}).ui('contentList')
    return !filter && !(blur && noOverride)
  }
  if (feed.length && !feed.some(passes)) throw new Error('FeedSignedInOnly')
}
