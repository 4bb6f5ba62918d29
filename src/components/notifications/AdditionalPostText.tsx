import type {PostView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {moderatePost} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {Embed} from '@/components/media/previews/Embed'
import {isCovered} from '@/components/moderation/ContentHider'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {MAX_POST_LINES} from '@/lib/constants'

interface Props {
  post: PostView
  moderationOpts: ModerationOpts
}

/** What the post that a row is about says and shows, less what its own page would cover. */
export function AdditionalPostText({post, moderationOpts}: Props) {
  const {atoms} = useTheme()
  if (!isType(post.record, 'app.zudi.feed.post')) return null
  const moderation = moderatePost(post, moderationOpts)
  if (isCovered(moderation.ui('contentView'))) return null
  const {text} = post.record
  return (
    <>
      {!!text && (
        <Text
          emoji
          numberOfLines={MAX_POST_LINES}
          style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}
        >
          {text}
        </Text>
      )}
      {!isCovered(moderation.ui('contentMedia')) && <Embed embed={post.embed} style={a.pt_xs} />}
    </>
  )
}
