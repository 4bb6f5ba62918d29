/*
 * Draws a small, pressable video tile for a row, and an empty one to hold its place. The post's
 * still comes from Poster, which also applies the moderation; over its lower edge lie the author's
 * avatar and name on a dark gradient. A press tells the caller first and then opens the post.
 */
import {useLingui} from '@lingui/react/macro'
import {LinearGradient} from 'expo-linear-gradient'
import {StyleSheet, View} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {useRow} from '@/components/kit/row'
import {PressableScale} from '@/components/Link/Press'
import {useOpenPost} from '@/components/post/open-post'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {UserAvatar} from '@/components/UserAvatar/UserAvatar'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {Poster} from './Poster'

interface Props {
  post: PostView
  moderation: ModerationDecision
  onInteract?: () => void
}

/**
 * From clear to 65 percent black, downwards, so that the white name can be read on a bright still.
 */
const SHADE = ['rgba(0, 0, 0, 0)', 'rgba(0, 0, 0, 0.65)'] as const

/** A video in a row of videos: its still, and whose it is. Its parent gives the width. */
export function CompactVideoPostCard({post, moderation, onInteract}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  const openPost = useOpenPost()
  const {author} = post
  const name = createSanitizedDisplayName(author)
  return (
    <PressableScale
      accessibilityRole="button"
      accessibilityLabel={t`Video by ${name}`}
      onPress={event => {
        onInteract?.()
        openPost(post, {event, moderation})
      }}
      style={atoms.shadow_sm}
    >
      <Poster post={post} moderation={moderation} style={styles.media}>
        <LinearGradient colors={SHADE} style={[row, styles.foot]}>
          <UserAvatar
            noBorder
            size={16}
            avatar={author.avatar}
            name={name}
            moderation={moderation.ui('avatar')}
          />
          <Text
            emoji
            numberOfLines={1}
            style={[a.flex_1, a.text_2xs, a.font_semi_bold, styles.name]}
          >
            {name}
          </Text>
        </LinearGradient>
      </Poster>
    </PressableScale>
  )
}

/**
 * Shares the media style with the card, so both take the same height at the same width and a row
 * does not jump when the posts arrive.
 */
export function CompactVideoPostCardPlaceholder() {
  const {atoms} = useTheme()
  return (
    <View style={atoms.shadow_sm}>
      <View style={[styles.media, styles.empty, a.border, atoms.border_contrast_low]} />
    </View>
  )
}

/**
 * The width comes from outside and the height follows from it: at 0.75 a card 120 wide is 160
 * high. The 20 above the name give the gradient room to fade in.
 */
const styles = StyleSheet.create({
  media: {aspectRatio: 0.75, borderRadius: 6},
  empty: {backgroundColor: '#000000'},
  foot: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    alignItems: 'center',
    gap: 5,
    paddingTop: 20,
    paddingBottom: 7,
    paddingHorizontal: 7,
  },
  name: {color: '#FFFFFF'},
})
