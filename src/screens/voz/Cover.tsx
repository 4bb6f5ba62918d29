/*
 * Covers its parent with two fixed words, hidden from screen readers. It stands there at once
 * unless `leaving` is set, when it fades in over 100 ms; it fades out over 260 ms either way.
 */
import {StyleSheet} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import {S, SFONT} from '@/lib/voz/look/look'

/** The game's name, over whatever is not ready to be seen. `leaving`: a match makes room for the lobby. */
export const Cover = ({leaving = false}: {leaving?: boolean}) => (
  <Animated.View
    testID="sigCover"
    aria-hidden
    entering={leaving ? FadeIn.duration(100) : undefined}
    exiting={FadeOut.duration(260)}
    style={styles.cover}
  >
    <Text allowFontScaling={false} style={styles.small}>
      zodid
    </Text>
    <Text allowFontScaling={false} style={styles.large}>
      Doda
    </Text>
  </Animated.View>
)

/**
 * Touches pass through the cover, also during its fade. The fixed line height fits because font
 * scaling is off.
 */
const styles = StyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
    backgroundColor: S.duskDeep,
  },
  small: {color: S.gold, fontSize: SFONT.strong, fontWeight: '600', letterSpacing: 6},
  large: {color: S.text, fontSize: SFONT.hero, lineHeight: 54, fontWeight: '800'},
})
