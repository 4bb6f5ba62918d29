/*
 * Draws a pill that opens the running call when pressed: a dot in the colour of the tone, a small
 * picture, the name and the words for the call's state. Everything comes in through props and
 * nothing is kept between renders, so the parent has to pass new words and a new tone as the call
 * goes on. A stream takes the place of the avatar whenever there is one.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {PressableScale} from '@/components/Link/Press'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {StreamView} from '@/platform/stream-view'
import {addressOf} from '@/platform/webrtc'
import {CALL, CALL_TEXT} from './look'

interface Props {
  name: string
  avatar?: string
  /** Their moving picture, where there is one. */
  stream?: MediaStream | null
  /** How the call stands. */
  words: string
  /**
   * Each tone has to be a key of CALL, since the dot's colour is read as CALL[tone].
   */
  tone: 'green' | 'amber' | 'red'
  onPress: () => void
}

/**
 * Shared by the moving picture and the avatar, so the name beside them doesn't shift when one
 * replaces the other.
 */
const FACE = 28

/** Stands for a running call while one is elsewhere in the app. */
export function CallCapsule({name, avatar, stream, words, tone, onPress}: Props) {
  // The label is made of the name and the words, so a screen reader tells the call's state too,
  // which the coloured dot alone can't do.
  const {listed} = useReading()
  const {t} = useLingui()
  const row = useRow()
  return (
    <PressableScale
      targetScale={0.97}
      role="button"
      accessibilityLabel={listed([name, words])}
      accessibilityHint={t`Opens the call`}
      testID="callCapsule"
      hitSlop={4}
      onPress={onPress}
      style={[row, styles.pill]}
    >
      <View style={[styles.dot, {backgroundColor: CALL[tone]}]} />
      {stream ? (
        <StreamView isMuted isAbove address={addressOf(stream)} style={styles.face} />
      ) : (
        <UserAvatar noBorder size={FACE} avatar={avatar} name={name} />
      )}
      <Text
        emoji
        numberOfLines={1}
        maxFontSizeMultiplier={1.2}
        style={[a.font_semi_bold, a.flex_shrink, styles.words, {color: CALL.white}]}
      >
        {name}
      </Text>
      <Text
        numberOfLines={1}
        maxFontSizeMultiplier={1.2}
        style={[styles.words, {color: CALL.quiet, fontVariant: [...CALL_TEXT.digits.fontVariant]}]}
      >
        {words}
      </Text>
    </PressableScale>
  )
}

/**
 * The radius is half the height, 20 for a height of 40, which makes both ends half circles. The
 * pill stops growing at 320; only the name may shrink, so a long name is cut before the words are.
 */
const styles = StyleSheet.create({
  pill: {
    height: CALL.CAPSULE,
    maxWidth: 320,
    borderRadius: CALL.CAPSULE / 2,
    gap: 8,
    alignItems: 'center',
    paddingHorizontal: 12,
    backgroundColor: CALL.nightRise,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: CALL.glassEdge,
    boxShadow: '0 6px 20px rgba(0,0,0,0.28)',
  },
  dot: {width: 8, height: 8, borderRadius: 4},
  face: {width: FACE, height: FACE, borderRadius: FACE / 2},
  words: {fontSize: 15, lineHeight: 20},
})
