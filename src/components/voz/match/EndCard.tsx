/*
 * Shows how a match ended, on a card that springs up over a shaded board. The caller supplies the
 * words and whichever ways out make sense, and a button appears only for a handler that was
 * passed. The card decides nothing itself and doesn't close on a press: it stays until the caller
 * stops rendering it.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn, ZoomIn} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {S, SFONT, SRADIUS, scap} from '@/lib/voz/look/look'

interface Props {
  title: string
  /**
   * An empty string is left out just like a missing one, so it leaves no blank row.
   */
  line?: string
  /** What the main button says. */
  again?: string
  /** Nothing for whoever only waits for the next match. */
  onAgain?: () => void
  /** Nothing where another way out is there. */
  onLeave?: () => void
}

/** The match is over: the next one is a tap away. */
export function EndCard({title, line, again, onAgain, onLeave}: Props) {
  // Translates the card's own words, Leave and Play again. The second is a fallback for a missing
  // again, which changes only what the button says: without onAgain there is no button to carry
  // it. With neither handler the whole row is left out, and its top margin of 12 with it.
  const {t} = useLingui()
  const {row} = useReading()
  return (
    <Animated.View entering={FadeIn.duration(200)} style={styles.shade}>
      <Animated.View
        testID="sigEndCard"
        entering={ZoomIn.springify().mass(1).stiffness(100).damping(16)}
        style={styles.card}
      >
        <Text emoji accessibilityRole="header" numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        {!!line && <Text style={styles.line}>{line}</Text>}
        {(onAgain || onLeave) && (
          <View style={[row, styles.actions]}>
            {onLeave && <Act testID="sigLeave" label={t`Leave`} onPress={onLeave} />}
            {onAgain && (
              <Act isMain testID="sigAgain" label={again ?? t`Play again`} onPress={onAgain} />
            )}
          </View>
        )}
      </Animated.View>
    </Animated.View>
  )
}

interface ActProps {
  testID: string
  label: string
  /**
   * Marks the way on in gold with dark ink; Leave keeps the quiet ground.
   */
  isMain?: boolean
  onPress: () => void
}

/**
 * The label is both shown and read out, and the shown word is cut to one line. There is no
 * disabled look, as a way out that doesn't apply is left out by the card instead.
 */
function Act({testID, label, isMain = false, onPress}: ActProps) {
  return (
    <Press
      testID={testID}
      role="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={[styles.act, isMain && {backgroundColor: S.gold}]}
    >
      <Text numberOfLines={1} style={[styles.word, isMain && {color: S.ink}]}>
        {label}
      </Text>
    </Press>
  )
}

/**
 * A fixed height here, not a minimum, so both buttons stay equally tall whatever their words.
 */
const HEIGHT = 44

/**
 * The shade fills its parent and lets the board show through. Two buttons of at least 120 and the
 * gap of 10 take 250, and padding and borders add 46, so a card with both is at least 296 wide,
 * more than its minimum of 280.
 */
const styles = StyleSheet.create({
  shade: {
    position: 'absolute',
    left: 0,
    right: 0,
    top: 0,
    bottom: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(27,21,18,0.45)',
  },
  card: {
    minWidth: 280,
    maxWidth: 420,
    alignItems: 'center',
    gap: 6,
    padding: 22,
    borderRadius: SRADIUS.panel,
    borderCurve: 'continuous',
    borderWidth: 1,
    borderColor: S.glassLine,
    backgroundColor: 'rgba(27,21,18,0.92)',
  },
  title: {color: S.text, fontSize: 24, fontWeight: '700', textAlign: 'center'},
  line: {color: S.textSoft, fontSize: SFONT.base, textAlign: 'center'},
  actions: {gap: 10, marginTop: 12},
  act: {
    height: HEIGHT,
    minWidth: 120,
    paddingHorizontal: 20,
    borderRadius: scap(HEIGHT),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: S.chip,
  },
  word: {color: S.text, fontSize: SFONT.strong, fontWeight: '700'},
})
