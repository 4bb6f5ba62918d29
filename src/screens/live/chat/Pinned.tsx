import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet} from 'react-native'
import Animated, {FadeInDown} from 'react-native-reanimated'
import {Pin_Filled_Corner0_Rounded as Pin} from '@/components/icons/Pin'
import {useAnnounced} from '@/components/kit/announced'
import {readingOf} from '@/components/kit/reading'
import {LIVE} from '@/components/live/look'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {PinnedComment} from '@/lib/live/api/streaming/chat'
import {isolated} from '@/lib/strings/text'

interface Props {
  pinned: PinnedComment
  isRTL: boolean
  onPress?: () => void
}

/** What the host wants everybody to have read. */
export function Pinned({pinned: {name, text}, isRTL, onPress}: Props) {
  const {t} = useLingui()
  const {row, selfStart, typed, either} = readingOf(isRTL)
  const spoken = t`Pinned. ${name}: ${text}`
  useAnnounced(spoken)
  return (
    <Animated.View entering={FadeInDown.duration(200)} style={[styles.place, selfStart]}>
      <Pressable
        testID="livePinned"
        accessibilityRole="button"
        accessibilityLabel={spoken}
        accessibilityHint={onPress && t`Lets you unpin it`}
        disabled={!onPress}
        onPress={onPress}
        style={({pressed}) => [row, styles.card, pressed && {opacity: 0.6}]}
      >
        <Pin size="xs" fill={LIVE.gold} style={styles.pin} />
        <Text emoji numberOfLines={2} style={[a.flex_shrink, styles.text, typed]}>
          {/* The name stands first, whatever letters it and the text are written in. */}
          {either('\u200E', '\u200F')}
          <Text style={styles.name}>{isolated(name)}</Text>
          {`  ${isolated(text)}`}
        </Text>
      </Pressable>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  place: {maxWidth: '100%', marginBottom: 8},
  card: {
    gap: 8,
    paddingVertical: 7,
    paddingHorizontal: 10,
    borderRadius: 16,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: LIVE.glassEdge,
    backgroundColor: 'rgba(0,0,0,0.42)',
  },
  pin: {marginTop: 3},
  text: {color: LIVE.white, fontSize: 14, lineHeight: 18},
  name: {color: LIVE.quiet, fontSize: 14, fontWeight: '700'},
})
