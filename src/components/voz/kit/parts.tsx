/*
 * Holds the glass card and the capsule button that other parts of the game build on. Both are
 * purely visual: they keep no state, and the caller decides what is inside, what a press does and
 * when they are mounted.
 */
import type {ReactNode} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {S, SFONT, SRADIUS, scap} from '@/lib/voz/look/look'

/** A glass card over the table. */
export const Card = ({testID, children}: {testID?: string; children: ReactNode}) => (
  <Animated.View
    testID={testID}
    entering={FadeIn.duration(180)}
    exiting={FadeOut.duration(120)}
    style={styles.card}
  >
    {children}
  </Animated.View>
)

interface PlainProps {
  testID?: string
  label: string
  hint?: string
  /**
   * Gold ground with dark ink, for the action that should stand out.
   */
  strong?: boolean
  disabled?: boolean
  onPress: () => void
}

/**
 * The label is both the text on the button and its accessible name, so a label cut to one line is
 * still read out whole. The later styles win: gold replaces the quiet ground, while the disabled
 * style sets only the opacity, so a strong button that is disabled stays gold but faint.
 */
export const Plain = ({testID, label, hint, strong, disabled, onPress}: PlainProps) => (
  <Press
    testID={testID}
    role="button"
    accessibilityLabel={label}
    accessibilityHint={hint}
    aria-disabled={disabled}
    disabled={disabled}
    onPress={onPress}
    style={[styles.plain, strong && {backgroundColor: S.gold}, disabled && styles.off]}
  >
    <Text
      numberOfLines={1}
      maxFontSizeMultiplier={1.5}
      style={[styles.word, strong && {color: S.ink}]}
    >
      {label}
    </Text>
  </Press>
)

/**
 * Used as a minimum height, so the button can grow when the reader's larger font scales the word,
 * up to 1.5 times.
 */
const HEIGHT = 44

const styles = StyleSheet.create({
  card: {
    maxWidth: 440,
    alignItems: 'center',
    gap: 10,
    padding: 20,
    borderRadius: SRADIUS.panel,
    borderCurve: 'continuous',
    borderWidth: 1,
    borderColor: S.glassLine,
    backgroundColor: 'rgba(27,21,18,0.92)',
  },
  plain: {
    minHeight: HEIGHT,
    minWidth: 112,
    paddingHorizontal: 20,
    borderRadius: scap(HEIGHT),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: S.chip,
  },
  off: {opacity: 0.4},
  word: {color: S.text, fontSize: SFONT.strong, fontWeight: '800'},
})
