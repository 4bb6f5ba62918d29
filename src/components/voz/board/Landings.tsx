/*
 * Marks the places where a picked piece may land, and lays a line of dots along the longest trail
 * among them. One shared pulse lives in the parent and every target reads it in its animated
 * style, so that all the rings breathe in step. The whole layer lets touches through to what lies
 * beneath.
 */
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  FadeIn,
  FadeOut,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import {S} from '@/lib/voz/look/look'
import {MOVABLE_RING} from '@/lib/voz/look/marks'
import {BREATH_MS, TENSE_BREATH_MS} from '@/lib/voz/look/tension'
import {type Landing, landingKey} from '@/lib/voz/stage/spots'

/** Where the picked piece may land, and the way to the furthest of these places. */
export function Landings({landings, isTense}: {landings: readonly Landing[]; isTense: boolean}) {
  const pulse = useSharedValue(0)
  // The effect hangs on this flag and not on the array, so a new list of landings does not restart
  // the breathing as long as there was one before.
  const hasAny = landings.length > 0
  useEffect(() => {
    if (!hasAny) return
    const duration = isTense ? TENSE_BREATH_MS : BREATH_MS
    pulse.set(0)
    // The -1 repeats without end and true runs every other pass backwards, so the pulse returns to
    // 0 without a jump. It never finishes by itself, which is why the cleanup cancels it.
    pulse.set(withRepeat(withTiming(1, {duration, easing: Easing.inOut(Easing.quad)}), -1, true))
    return () => cancelAnimation(pulse)
  }, [hasAny, isTense, pulse])
  // On a tie the earlier landing stays: trails of 3, 5 and 5 give the second. An empty list gives
  // undefined, and so no dots.
  const furthest = landings.reduce<Landing | undefined>(
    (best, one) => (best && best.trail.length >= one.trail.length ? best : one),
    undefined,
  )
  return (
    <View style={[StyleSheet.absoluteFill, {pointerEvents: 'none'}]}>
      {furthest?.trail.map(({x, y, cm}, at) => {
        // The dots appear in order along the trail: the fourth, at index 3, waits 105 ms.
        const size = 0.64 * cm
        return (
          <Animated.View
            key={`${x} ${y}`}
            entering={FadeIn.delay(at * 35).duration(160)}
            exiting={FadeOut.duration(120)}
            style={[
              styles.dot,
              {left: x - size / 2, top: y - size / 2, width: size, height: size},
              {borderRadius: size / 2},
            ]}
          />
        )
      })}
      {landings.map(landing => (
        <Target key={landingKey(landing)} landing={landing} pulse={pulse} />
      ))}
    </View>
  )
}

function Target({landing, pulse}: {landing: Landing; pulse: SharedValue<number>}) {
  const {to, kill, entry, back} = landing
  const width = MOVABLE_RING.w * to.cm
  const height = MOVABLE_RING.h * to.cm
  // Opacity runs from 0.75 to 1 and scale from 0.94 to 1.04.
  const style = useAnimatedStyle(() => ({
    opacity: 0.75 + 0.25 * pulse.get(),
    transform: [{scale: 0.94 + 0.1 * pulse.get()}],
  }))
  return (
    <Animated.View
      style={[
        styles.target,
        {left: to.x - width / 2, top: to.y - height / 2, width, height},
        kill && {borderColor: S.ember, backgroundColor: S.emberSoft},
        style,
      ]}
    >
      {entry && <View style={[styles.extra, {borderColor: S.goldBright}]} />}
      {back && <View style={[styles.extra, {borderColor: S.ember, borderStyle: 'dashed'}]} />}
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  dot: {position: 'absolute', backgroundColor: S.ring, opacity: 0.7},
  target: {
    position: 'absolute',
    borderWidth: 2.5,
    borderRadius: '50%',
    borderColor: S.ring,
    backgroundColor: S.ringSoft,
  },
  extra: {position: 'absolute', inset: -6, borderWidth: 2.5, borderRadius: '50%'},
})
