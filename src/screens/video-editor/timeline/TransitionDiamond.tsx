/*
 * Draws the mark of a transition, a square turned by 45 degrees, and reports a tap on it or a
 * screen reader's activation. The tap is noticed in a worklet, and `scheduleOnRN` carries it over
 * to `onPress`.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {GestureDetector, useTapGesture} from 'react-native-gesture-handler'
import {scheduleOnRN} from 'react-native-worklets'

const DIAMOND = 12

interface DiamondProps {
  /**
   * Counted from the left edge of the parent, which is a whole row or just a handle. The middle of
   * the mark lies there: 1000 ms at 0.06 points per ms give a left of 60 - 6 = 54.
   */
  positionMs: number
  pixelsPerMs: number
  height: number
  onPress: () => void
}

/** Between two clips: how one passes into the next. */
export function TransitionDiamond({positionMs, pixelsPerMs, height, onPress}: DiamondProps) {
  const {t} = useLingui()
  // The slop makes a target of about 36 points out of a mark of 12.
  const tap = useTapGesture({
    maxDistance: 10,
    hitSlop: 12,
    onActivate: () => {
      'worklet'
      scheduleOnRN(onPress)
    },
  })
  return (
    <GestureDetector gesture={tap}>
      <View
        accessible
        role="button"
        accessibilityLabel={t`Transition`}
        accessibilityActions={[{name: 'activate'}]}
        onAccessibilityAction={onPress}
        style={[
          styles.diamond,
          {left: positionMs * pixelsPerMs - DIAMOND / 2, top: (height - DIAMOND) / 2},
        ]}
      />
    </GestureDetector>
  )
}

const styles = StyleSheet.create({
  diamond: {
    position: 'absolute',
    zIndex: 2,
    width: DIAMOND,
    height: DIAMOND,
    borderRadius: 2,
    backgroundColor: '#FFFFFF',
    transform: [{rotate: '45deg'}],
    boxShadow: '0 0 0 1.5px rgba(0,0,0,0.5)',
  },
})
