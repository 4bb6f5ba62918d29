/*
 * Draws a video post as a portrait still with its author's face and name over the foot, and opens
 * the post when pressed. The poster's view is shared with the opening through a ref, and both use
 * one aspect ratio. Nothing plays here.
 */
import {useLingui} from '@lingui/react/macro'
import {LinearGradient} from 'expo-linear-gradient'
import {useRef} from 'react'
import {type HostInstance, StyleSheet} from 'react-native'
import {useRow} from '@/components/kit/row'
import {PressableScale} from '@/components/Link/Press'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {useProfileFace} from '@/state/cache/profile-shadow'
import {type CardDoor, useOpenCard} from './open-card'
import {Poster} from './Poster'

/**
 * Width by height: a card 120 points wide is 160 high.
 */
const PORTRAIT = 0.75
/**
 * Runs from clear to dark downwards, so the white name can be read on a bright picture.
 */
const SHADE = ['rgba(0, 0, 0, 0)', 'rgba(0, 0, 0, 0.65)'] as const

/** A video in a row of videos: its still, and whose it is. Its parent gives the width. */
export function CompactVideoPostCard(door: CardDoor) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  const frame = useRef<HostInstance>(null)
  // The ratio must be the one the still is drawn with, hence the constant that styles.media uses
  // too.
  const open = useOpenCard(door, frame, PORTRAIT)
  const {post, moderation} = door
  // Name and avatar are read from this one face, so they change together, while the blurring of
  // the avatar goes by the door's moderation.
  const author = useProfileFace(post.author)
  const name = createSanitizedDisplayName(author)
  return (
    <PressableScale
      accessibilityRole="button"
      accessibilityLabel={t`Video by ${name}`}
      onPress={event => void open(event)}
      style={atoms.shadow_sm}
    >
      <Poster frame={frame} post={post} moderation={moderation} style={styles.media}>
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
 * The still has no width or height of its own: the parent's width and the ratio give both. The
 * foot is at least 20 + 16 + 7 = 43 points high; its upper 20 are the room in which the shade
 * fades in above the face.
 */
const styles = StyleSheet.create({
  media: {aspectRatio: PORTRAIT, borderRadius: 6},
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
