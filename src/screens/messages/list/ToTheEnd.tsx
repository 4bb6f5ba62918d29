/*
 * A floating button that stands above the composer and leads to the end of the list. It has two
 * shapes: a round one with an arrow when one has merely scrolled up, and a centred, wider one with
 * words when something new has come.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {ChevronBottom_Stroke2_Corner0_Rounded as Down} from '@/components/icons/ChevronBottom'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {FloatingCard} from '../composer/FloatingCard'

/**
 * Both the height and the least width, with half of it, 20, as the radius. The arrow alone thus
 * gives a circle, and the words stretch it to a pill.
 */
const SIZE = 40

interface Props {
  isShown: boolean
  /** Something new stands further down. */
  hasNew: boolean
  onPress: () => void
}

/** Leads to the newest message. */
export function ToTheEnd({isShown, hasNew, onPress}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  // New messages show the button even when isShown is false. Returning null from here, and not
  // from the parent, lets the animated view inside fade out.
  if (!isShown && !hasNew) return null
  return (
    <Animated.View
      pointerEvents="box-none"
      entering={FadeIn.duration(150)}
      exiting={FadeOut.duration(150)}
      style={[a.px_lg, a.pb_sm, hasNew ? a.align_center : reading.alignEnd]}
    >
      <FloatingCard radius={SIZE / 2}>
        <Pressable
          testID="chatToTheEnd"
          accessibilityRole="button"
          accessibilityLabel={hasNew ? t`New messages` : t`Go to the newest message`}
          onPress={onPress}
          style={({pressed}) => [
            reading.row,
            a.align_center,
            a.justify_center,
            a.gap_sm,
            {height: SIZE, minWidth: SIZE, opacity: pressed ? 0.6 : 1},
            hasNew && a.px_lg,
          ]}
        >
          {hasNew && <Text style={[a.text_sm, a.font_semi_bold]}>{t`New messages`}</Text>}
          <Down size="sm" fill={atoms.text.color} />
        </Pressable>
      </FloatingCard>
    </Animated.View>
  )
}
