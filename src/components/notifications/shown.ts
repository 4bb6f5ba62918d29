import type {PostView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {moderatePost} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {isCovered} from '@/components/moderation/ContentHider'

/** What a post says and shows, less what its own page would cover. */
export function shownOf(post: PostView, moderationOpts: ModerationOpts) {
  if (!isType(post.record, 'app.zudi.feed.post')) return {}
  const moderation = moderatePost(post, moderationOpts)
  if (isCovered(moderation.ui('contentView'))) return {}
  const isPlain = !isCovered(moderation.ui('contentMedia'))
  return {text: post.record.text, embed: isPlain ? post.embed : undefined}
}
