/*
 * Draws a dark layer that slides sideways over Home and can be dragged back out. Everything hangs
 * on the shared value homeCameraAt: 0 is fully off screen, 1 is fully in place. The open state
 * drives that value from an effect, the pan writes to it on the UI thread, and an animated style
 * turns it into a shift. Letting go either settles the value at 1 or closes the camera through the
 * store.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {GestureDetector, usePanGesture} from 'react-native-gesture-handler'
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {DoorMark} from '@/components/glass/DoorMark'
import {Camera_Stroke2_Corner0_Rounded as Camera} from '@/components/icons/Camera'
import {useReading} from '@/components/kit/reading'
import {PressableScale} from '@/components/Link/Press'
import {Layer} from '@/components/layer/Layer'
import {Text} from '@/components/Text/Text'
import {atoms as a, ThemeProvider, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {
  closeHomeCamera,
  driveHomeCamera,
  homeCameraAt,
  useHomeCameraOpen,
} from '@/state/shell/home-header/camera'
import {TOP_DOOR, TOP_DOOR_Y, TOP_EDGE} from '@/state/shell/stories-flight/tray-metrics'
import {cameraRests, swipedCamera} from './camera-swipe'

const BACK = {duration: 180, easing: Easing.out(Easing.cubic)}
const SHOWN = 0.001
const SLOP = 10

/** The story camera. It comes in over Home from the side where reading starts, and is swiped back there. */
export function HomeCamera() {
  const {width} = useWindowDimensions()
  const open = useHomeCameraOpen()
  // Follows the position and not open: on closing, open is already false while the layer must stay
  // mounted until it has slid out.
  const [shown, setShown] = useState(false)
  const from = useSharedValue(0)
  // Sign of the side it hides on. With a reading sign of 1 this is -1, so at position 0 and width
  // 400 the shift is -400.
  const shut = -useReading().sign

  useEffect(() => driveHomeCamera(open), [open])
  useAnimatedReaction(
    () => homeCameraAt.get() > SHOWN,
    (now, before) => {
      if (now !== before) scheduleOnRN(setShown, now)
    },
  )

  const pan = usePanGesture({
    activeOffsetX: [-SLOP, SLOP],
    failOffsetY: [-SLOP, SLOP],
    onActivate: () => {
      'worklet'
      // A slide still running would overwrite what the finger sets. The drag then carries on from
      // where the layer was caught.
      cancelAnimation(homeCameraAt)
      from.set(homeCameraAt.get())
    },
    onUpdate: ({translationX}) => {
      'worklet'
      // With shut at -1 and width 400, a drag of -100 gives 0.25: moves towards the hiding side
      // are positive in both reading directions.
      homeCameraAt.set(swipedCamera(from.get(), (shut * translationX) / width))
    },
    onDeactivate: ({velocityX}) => {
      'worklet'
      // Staying only animates the value, since open has not changed. Closing calls a plain
      // function, so it has to leave the worklet.
      if (cameraRests(homeCameraAt.get(), shut * velocityX)) homeCameraAt.set(withTiming(1, BACK))
      else scheduleOnRN(closeHomeCamera)
    },
  })
  const place = useAnimatedStyle(() => ({
    transform: [{translateX: shut * (1 - homeCameraAt.get()) * width}],
  }))
  // Stands after the hooks, so the reaction goes on watching while nothing is drawn and can mount
  // the layer again.
  if (!shown) return null
  return (
    <Layer fills isOpen={open} leave={closeHomeCamera}>
      <GestureDetector gesture={pan} touchAction="pan-y">
        <Animated.View testID="homeCamera" style={[StyleSheet.absoluteFill, styles.ground, place]}>
          <ThemeProvider theme="dark">
            <ComingCamera />
          </ThemeProvider>
        </Animated.View>
      </GestureDetector>
    </Layer>
  )
}

/** Stands where the story camera will be. */
function ComingCamera() {
  const {t} = useLingui()
  const reading = useReading()
  const {atoms} = useTheme()
  const {top} = useSafeAreaInsets()
  return (
    <View style={[a.flex_1, a.align_center, a.justify_center, a.gap_md, a.px_3xl]}>
      <View style={[a.p_xl, a.rounded_full, atoms.bg_contrast_50]}>
        <Camera width={32} fill={atoms.text.color} />
      </View>
      <Text style={[a.text_3xl, a.font_bold, a.text_center, a.pt_xs]}>{t`New story`}</Text>
      <Text style={[a.text_md, a.text_center, atoms.text_contrast_medium]}>
        {t`A picture or a short film for the people who follow you.`}
      </Text>
      <PressableScale
        role="button"
        testID="homeCameraClose"
        accessibilityLabel={t`Close`}
        onPress={closeHomeCamera}
        style={[styles.close, {top: top + TOP_DOOR_Y}, reading.atStart(TOP_EDGE)]}
      >
        <DoorMark face="close" />
      </PressableScale>
    </View>
  )
}

const styles = StyleSheet.create({
  ground: {backgroundColor: '#000'},
  close: {
    position: 'absolute',
    width: TOP_DOOR,
    height: TOP_DOOR,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
