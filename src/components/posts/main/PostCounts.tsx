import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {AtUri} from '@/atproto/ids/at-uri'
import type {PostView} from '@/atproto/lexicon/feed'
import {useRow} from '@/components/kit/row'
import {useFormatPostStatCount} from '@/components/posts/CountWheel/format'
import {nameOf} from '@/components/posts/open-post'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** How many people did what with a post. Each count leads to them. */
export function PostCounts({post}: {post: PostView}) {
  const {t} = useLingui()
  const format = useFormatPostStatCount()
  const {atoms} = useTheme()
  const row = useRow()
  const navigation = useNavigationDeduped()
  const params = {name: nameOf(post.author), rkey: new AtUri(post.uri).rkey}
  const all = [post.repostCount ?? 0, post.quoteCount ?? 0, post.likeCount ?? 0]
  const [reposts, quotes, likes] = all.map(format)
  // What is shortened ("1.5K") takes the plural of a round number, whatever its last figures are.
  const [repostCount, quoteCount, likeCount] = all.map(count => Math.min(count, 1000))
  const counts = [
    {
      count: repostCount,
      label: t`${plural(repostCount, {one: `${reposts} repost`, other: `${reposts} reposts`})}`,
      open: () => navigation.push('PostRepostedBy', params),
    },
    {
      count: quoteCount,
      label: t`${plural(quoteCount, {one: `${quotes} quote`, other: `${quotes} quotes`})}`,
      open: () => navigation.push('PostQuotes', params),
    },
    {
      count: likeCount,
      label: t`${plural(likeCount, {one: `${likes} like`, other: `${likes} likes`})}`,
      open: () => navigation.push('PostLikedBy', params),
    },
  ].filter(({count}) => count > 0)
  if (!counts.length) return null
  return (
    <View style={[row, a.flex_wrap, a.gap_lg]}>
      {counts.map(({label, open}) => (
        <Text
          key={label}
          accessibilityRole="link"
          onPress={open}
          style={[a.text_sm, a.font_medium, a.tabular, atoms.text_contrast_high]}
        >
          {label}
        </Text>
      ))}
    </View>
  )
}
