import {useLingui} from '@lingui/react/macro'
import {StyleSheet} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import {FONT, T} from '@/lib/games/look/table'
import {useSafeAreaInsets} from '@/platform/safe-area'

/** A line that is back within a moment is not worth a word. */
const PATIENCE_MS = 700
const BAR = 56

/** Nothing moves at the table until the line is back. */
export function LineLost() {
  const {t} = useLingui()
  const {top} = useSafeAreaInsets()
  return (
    <Animated.View
      entering={FadeIn.delay(PATIENCE_MS).duration(160)}
      exiting={FadeOut.duration(160)}
      style={[styles.place, {top: top + BAR}]}
    >
      <Text testID="mariassLineLost" accessibilityLiveRegion="polite" style={styles.words}>
        {t`The connection to the table is lost. It will come back by itself.`}
      </Text>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: 20,
    right: 20,
    alignItems: 'center',
    zIndex: 85,
    pointerEvents: 'none',
  },
  words: {
    paddingHorizontal: 16,
    paddingVertical: 9,
    borderRadius: 18,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: T.clockLow,
    backgroundColor: T.nightSoft,
    color: T.text,
    fontSize: FONT.mid,
    fontWeight: '700',
    textAlign: 'center',
  },
})
