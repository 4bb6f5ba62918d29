import type {PostView} from '@/atproto/lexicon/feed'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {Embed} from '@/components/media/previews/Embed'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {MAX_POST_LINES} from '@/lib/posts/limits'
import {shownOf} from './shown'

interface Props {
  post: PostView
  moderationOpts: ModerationOpts
}

/** What the post that a row is about says and shows, less what its own page would cover. */
export function AdditionalPostText({post, moderationOpts}: Props) {
  const {atoms} = useTheme()
  const {text, embed} = shownOf(post, moderationOpts)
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
      {embed && <Embed embed={embed} style={a.pt_xs} />}
    </>
  )
}
