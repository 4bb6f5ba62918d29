import {memo} from 'react'
import {Pressable, StyleSheet} from 'react-native'
import {useOpenLink} from '@/components/open-link/useOpenLink'
import {LazyQuoteEmbed} from '@/components/posts/embeds/LazyQuoteEmbed'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {WireEmbed} from '@/lib/messages/api/types'
import {hostOf, type LinkData, postOf, readLink} from '@/lib/messages/link-data'
import {isWebAddress} from '@/state/messages/files/names'
import {HELD} from '../message/held'
import {PostBox, useCardWidth} from './PostBox'

/** A link that somebody sent; a post shows itself. */
export const MessageItemLinkEmbed = memo(function MessageItemLinkEmbed({
  embed,
}: {
  embed: WireEmbed
}) {
  const link = readLink(embed)
  const post = link && postOf(link.url)
  if (!link) return null
  if (!post) return <LinkCard {...link} />
  return (
    <PostBox>
      <LazyQuoteEmbed uri={post} />
    </PostBox>
  )
})

function LinkCard({url, title, description}: LinkData) {
  const {atoms} = useTheme()
  const width = useCardWidth()
  const openLink = useOpenLink()
  const host = hostOf(url)
  return (
    <Pressable
      {...HELD}
      accessibilityRole="link"
      accessibilityLabel={title || url}
      disabled={!isWebAddress(url)}
      onPress={() => void openLink(url).catch(() => {})}
      style={({pressed}) => [
        a.my_xs,
        a.max_w_full,
        a.rounded_lg,
        a.p_md,
        a.gap_2xs,
        atoms.bg_contrast_25,
        atoms.border_contrast_low,
        {width, borderWidth: StyleSheet.hairlineWidth, opacity: pressed ? 0.7 : 1},
      ]}
    >
      <Text emoji numberOfLines={2} style={[a.text_md, a.font_bold, a.leading_snug]}>
        {title || host}
      </Text>
      {description && (
        <Text
          emoji
          numberOfLines={2}
          style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}
        >
          {description}
        </Text>
      )}
      {/* Whose site it is stands at the end. */}
      <Text numberOfLines={1} ellipsizeMode="head" style={[a.text_sm, atoms.text_contrast_low]}>
        {host}
      </Text>
    </Pressable>
  )
}
