import type {PostView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {Embed} from '@/components/media/previews/Embed'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {MAX_POST_LINES} from '@/lib/constants'

/** What the post that a row is about says and shows. */
export function AdditionalPostText({post}: {post: PostView}) {
  const {atoms} = useTheme()
  if (!isType(post.record, 'app.zudi.feed.post')) return null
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
      <Embed embed={post.embed} style={a.pt_xs} />
    </>
  )
}
