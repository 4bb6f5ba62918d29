/*
 * Draws two small signs for a table of the house: a dot with a word while its match is going on,
 * and the house beside a free seat that slowly fades in and out. The first may measure itself and
 * drop the word when space is short. The second keeps its motion in a shared value, so breathing
 * needs no new render.
 */
import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import {readingOf} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {SFONT} from '@/lib/voz/look/look'
import {useIsStill} from '../scene/useIsStill'
import {HouseMark} from './marks'

interface MarkInk {
  accentBright: string
}

interface InPlayProps {
  id: string
  word: string
  ink: MarkInk
  rtl: boolean
  /** The word shows only where it has room. */
  fit?: boolean
}

/**
 * The dot's size and the gap count both in the styles and in the sum that decides whether the word
 * fits, so the two stay in step.
 */
const DOT = 6
const WORD_GAP = 4

/** The house is in the middle of its match here. */
export function InPlay({id, word, ink, rtl, fit = false}: InPlayProps) {
  const [room, setRoom] = useState<number>()
  // Measured on a hidden copy of the word that stays mounted as long as fit is set. The visible
  // word couldn't serve, as it is gone whenever room is short and could then never report that it
  // fits again.
  const [natural, setNatural] = useState<number>()
  // A word 60 wide needs 60 + 6 + 4 = 70, so at 69 only the dot remains. With fit, the word also
  // waits until both widths are known; without it, nothing is measured and the word shows at once.
  const hasRoom =
    !fit || (room !== undefined && natural !== undefined && natural + DOT + WORD_GAP <= room)
  return (
    <View
      aria-hidden
      testID={`sigHouseTableInPlay-${id}`}
      onLayout={fit ? ({nativeEvent}) => setRoom(nativeEvent.layout.width) : undefined}
      style={[styles.inPlay, readingOf(rtl).row, fit && styles.fit]}
    >
      <View
        testID={`sigHouseTableInPlayDot-${id}`}
        style={[styles.dot, {backgroundColor: ink.accentBright}]}
      />
      {hasRoom && (
        <Text
          testID={`sigHouseTableInPlayText-${id}`}
          numberOfLines={1}
          maxFontSizeMultiplier={1.3}
          style={[styles.word, {color: ink.accentBright}]}
        >
          {word}
        </Text>
      )}
      {fit && (
        <View style={styles.measure}>
          <Text
            testID={`sigHouseTableInPlayMeasure-${id}`}
            numberOfLines={1}
            maxFontSizeMultiplier={1.3}
            onLayout={({nativeEvent}) => setNatural(nativeEvent.layout.width)}
            style={styles.word}
          >
            {word}
          </Text>
        </View>
      )}
    </View>
  )
}

const SEAT = 12
/**
 * The time of one way, so a full breath out and back takes 2400 ms.
 */
const BREATH_MS = 1200
const FAINT = 0.35

interface SeatsProps {
  ink: MarkInk
  rtl: boolean
  stacked?: boolean
}

/** The house sits there, and one seat waits. */
export function HouseSeats({ink, rtl, stacked = false}: SeatsProps) {
  const isStill = useIsStill()
  const breath = useSharedValue(1)
  useEffect(() => {
    // Full opacity is set first, so that a seat that turns still doesn't stay at whatever
    // faintness the motion had reached.
    breath.set(1)
    if (isStill) return
    const half = {duration: BREATH_MS, easing: Easing.inOut(Easing.sin)}
    // The -1 repeats without end and true runs each second pass backwards, so the opacity glides
    // from 1 to 0.35 and back with no jump.
    breath.set(withRepeat(withTiming(FAINT, half), -1, true))
    return () => cancelAnimation(breath)
  }, [isStill, breath])
  const breathing = useAnimatedStyle(() => ({opacity: breath.get()}))
  return (
    <View
      aria-hidden
      testID="sigHouseSeats"
      style={[styles.seats, readingOf(rtl).row, stacked && styles.close]}
    >
      <View testID="sigHouseSeat-house">
        <HouseMark size={SEAT + 2} color={ink.accentBright} />
      </View>
      <Animated.View
        testID="sigHouseSeat-free"
        style={[styles.free, {borderColor: ink.accentBright}, breathing]}
      />
    </View>
  )
}

/**
 * The hidden copy is taken out of the row's layout, and its box of 400 lets the word take its
 * natural width even where the row is narrower.
 */
const styles = StyleSheet.create({
  inPlay: {alignItems: 'center', gap: WORD_GAP},
  fit: {flex: 1, overflow: 'hidden'},
  dot: {width: DOT, height: DOT, borderRadius: DOT / 2},
  word: {fontSize: SFONT.small, lineHeight: 16, fontWeight: '600'},
  measure: {position: 'absolute', opacity: 0, left: 0, top: 0, width: 400, flexDirection: 'row'},
  seats: {alignItems: 'center', gap: 6},
  close: {gap: 4},
  free: {width: SEAT, height: SEAT, borderRadius: 3.5, borderWidth: 1.2},
})
