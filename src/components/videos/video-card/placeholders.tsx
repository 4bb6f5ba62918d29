import {StyleSheet, View} from 'react-native'
import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {atoms as a, useTheme} from '@/components/theme'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {SmallText} from './CardWords'
import {VIDEO_POST_CARD as card} from './measures'

const FACE = 14

interface TextProps {
  /** Of a post whose words the reader may not want to see. */
  author?: ProfileViewBasic
  moderation?: ModerationDecision
}

/** In place of a card's words. */
export function VideoPostCardTextPlaceholder({author, moderation}: TextProps) {
  const {bg_contrast_50} = useTheme().atoms
  const {row, alignStart} = useReading()
  const bar = [a.rounded_xs, bg_contrast_50, styles.bar]
  return (
    <View style={[alignStart, styles.text]}>
      <View style={[bar, {width: '100%'}]} />
      <View style={[bar, {width: '70%'}]} />
      <View style={[row, a.align_center, a.w_full, a.gap_xs, styles.author]}>
        {author ? (
          <>
            <UserAvatar
              noBorder
              size={FACE}
              avatar={author.avatar}
              name={createSanitizedDisplayName(author)}
              moderation={moderation?.ui('avatar')}
            />
            <SmallText style={a.flex_1}>{createSanitizedDisplayName(author)}</SmallText>
          </>
        ) : (
          <>
            <View style={[bg_contrast_50, styles.face]} />
            <View style={[bar, {width: '75%'}]} />
          </>
        )}
      </View>
    </View>
  )
}

/** For grids of equal cells with words. */
export const VideoPostCardPlaceholder = () => (
  <View style={a.flex_1}>
    <View style={styles.media} />
    <VideoPostCardTextPlaceholder />
  </View>
)

export function CompactVideoPostCardPlaceholder() {
  const {atoms} = useTheme()
  return (
    <View style={atoms.shadow_sm}>
      <View style={[styles.media, a.border, atoms.border_contrast_low]} />
    </View>
  )
}

const styles = StyleSheet.create({
  media: {aspectRatio: 0.75, borderRadius: 6, backgroundColor: '#000000'},
  text: {paddingTop: 4, gap: 4},
  bar: {height: 10},
  author: {minHeight: card.avatarSize},
  face: {width: FACE, height: FACE, borderRadius: FACE / 2},
})
