/*
 * Draws layers that let touches through: flat tints that stand in for filters and adjustments, and
 * the play sign. The tints are worked out elsewhere; here each one becomes a coloured view over
 * the whole parent.
 */
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated'
import {Play_Filled_Corner2_Rounded as Play} from '@/components/icons/Play'
import {atoms as a} from '@/components/theme'
import {type Adjustments, adjustTints, filterTint, type Tint} from './tints'

const Layer = ({color, opacity}: Tint) => (
  <View
    style={[StyleSheet.absoluteFill, a.pointer_events_none, {backgroundColor: color, opacity}]}
  />
)

export function FilterOverlay({filter, intensity}: {filter: string; intensity: number}) {
  // No tint comes back for the filter "none", an unknown name or an intensity of 0, and then
  // nothing is drawn.
  const tint = filterTint(filter, intensity)
  return tint && <Layer {...tint} />
}

/**
 * The index will do as a key, since a layer keeps no state.
 */
export const AdjustOverlay = (adjustments: Adjustments) =>
  adjustTints(adjustments).map((tint, index) => <Layer key={index} {...tint} />)

/** Stands in the middle while nothing plays. */
export function PlayIcon({visible}: {visible: boolean}) {
  const opacity = useSharedValue(visible ? 1 : 0)
  // The sign stays mounted while hidden, so that it can fade out as well as in.
  useEffect(() => {
    opacity.set(withTiming(visible ? 0.7 : 0, {duration: 200}))
  }, [visible, opacity])
  const style = useAnimatedStyle(() => ({opacity: opacity.get()}))
  return (
    <Animated.View style={[StyleSheet.absoluteFill, styles.middle, style]}>
      <View style={styles.disc}>
        <Play size={28} fill="#FFFFFF" />
      </View>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  middle: {...a.align_center, ...a.justify_center, pointerEvents: 'none'},
  disc: {
    width: 64,
    height: 64,
    borderRadius: 32,
    backgroundColor: 'rgba(0,0,0,0.5)',
    ...a.align_center,
    ...a.justify_center,
  },
})
