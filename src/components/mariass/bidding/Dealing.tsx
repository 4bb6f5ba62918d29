/*
 * Shows a label in a pill whose background fills from empty to full in `PACE.dealFirst`. The fill
 * is a clock that starts on mount and hears nothing about the cards themselves, so the parent
 * decides when the pill goes. Progress lives in a shared value, which moves the fill without
 * rendering the component again.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  Easing,
  FadeIn,
  FadeOut,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {cap, FONT, T} from '@/lib/games/look/table'
import {PACE} from '@/lib/mariass/table'

interface Props {
  label: string
  bottom: number
}

/** Stands where one bids, until everybody has their cards. */
export function Dealing({label, bottom}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const share = useSharedValue(0)
  // `share` keeps its identity, so this runs once per mount and a new label does not restart the
  // fill.
  useEffect(() => {
    // Linear, so that the filled part equals the time gone by: half the duration shows half a
    // pill.
    share.set(withTiming(1, {duration: PACE.dealFirst, easing: Easing.linear}))
  }, [share])
  // A share of 0.25 becomes `25%` of the layer that covers the track.
  const width = useAnimatedStyle(() => ({width: `${100 * share.get()}%`}))
  return (
    <Animated.View
      entering={FadeIn.duration(140)}
      exiting={FadeOut.duration(120)}
      style={[styles.place, {bottom}]}
    >
      <View
        testID="mariassDealing"
        accessible
        accessibilityLabel={label}
        accessibilityHint={t`Then the bidding begins`}
        style={styles.track}
      >
        <View style={[StyleSheet.absoluteFill, row]}>
          <Animated.View style={[styles.fill, width]} />
        </View>
        <Text maxFontSizeMultiplier={1.4} style={styles.word}>
          {label}
        </Text>
      </View>
    </Animated.View>
  )
}

const HEIGHT = 36

/**
 * `overflow: 'hidden'` cuts the fill to the rounded ends of the track.
 */
const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: 0,
    right: 0,
    alignItems: 'center',
    zIndex: 60,
    pointerEvents: 'none',
  },
  track: {
    minWidth: 180,
    minHeight: HEIGHT,
    borderRadius: cap(HEIGHT),
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 18,
    backgroundColor: T.glassDeep,
    borderWidth: 1,
    borderColor: T.glassLine,
  },
  fill: {backgroundColor: T.chipStrong},
  word: {color: T.text, fontSize: FONT.mid, fontWeight: '700'},
})
