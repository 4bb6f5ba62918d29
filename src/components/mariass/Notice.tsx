/*
 * Fades a line of text in and out over the table at a given distance from the bottom, and has it
 * read out politely when it changes.
 */
import {StyleSheet} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import {FONT, T} from '@/lib/games/look/table'

/** A short message over the table. */
export const Notice = ({words, bottom}: {words: string; bottom: number}) => (
  <Animated.View
    entering={FadeIn.duration(140)}
    exiting={FadeOut.duration(160)}
    style={[styles.notice, {bottom}]}
  >
    <Text testID="mariassNotice" accessibilityLiveRegion="polite" style={styles.noticeWords}>
      {words}
    </Text>
  </Animated.View>
)

/**
 * Touches go through to the cards below, and the high zIndex keeps the words above the buttons of
 * free seats. The hidden overflow lets the rounded corners clip the text's own background.
 */
const styles = StyleSheet.create({
  notice: {
    position: 'absolute',
    left: 20,
    right: 20,
    alignItems: 'center',
    zIndex: 80,
    pointerEvents: 'none',
  },
  noticeWords: {
    paddingHorizontal: 16,
    paddingVertical: 9,
    borderRadius: 18,
    overflow: 'hidden',
    color: T.text,
    fontSize: FONT.mid,
    fontWeight: '700',
    textAlign: 'center',
    backgroundColor: T.glassDeep,
  },
})
