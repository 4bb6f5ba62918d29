import {useEffect, useState} from 'react'
import {StyleSheet, useWindowDimensions} from 'react-native'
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
import {useReading} from '@/components/kit/reading'
import {Layer} from '@/components/layer/Layer'
import {ThemeProvider} from '@/components/theme'
import {StoryCamera} from '@/screens/stories/StoryCamera/StoryCamera'
import {
  closeHomeCamera,
  driveHomeCamera,
  homeCameraAt,
  setHomeCameraBusy,
  useHomeCameraBusy,
  useHomeCameraOpen,
} from '@/state/home/camera'
import {followPager} from '@/state/home/home-rooms/pager'
import {cameraRests, swipedCamera} from './camera-swipe'

const BACK = {duration: 180, easing: Easing.out(Easing.cubic)}
const SHOWN = 0.001
const SLOP = 10

/** The story camera. It comes in over Home from the side where reading starts, and is swiped back there. */
export function HomeCamera() {
  const {width} = useWindowDimensions()
  const open = useHomeCameraOpen()
  const [shown, setShown] = useState(false)
  const from = useSharedValue(0)
  const shut = -useReading().sign
  const isBusy = useHomeCameraBusy()
  // One that was left has nothing more to show, also when the next is wanted while it still goes.
  const [camera, setCamera] = useState({count: 0, isLeft: false})
  if (open && camera.isLeft) setCamera({count: camera.count + 1, isLeft: false})

  useEffect(() => driveHomeCamera(open), [open])
  const show = (isShown: boolean) => {
    // Home's header gives way to it.
    if (isShown) followPager()
    setShown(isShown)
  }
  useAnimatedReaction(
    () => homeCameraAt.get() > SHOWN,
    (now, before) => {
      if (now !== before) scheduleOnRN(show, now)
    },
  )

  const pan = usePanGesture({
    enabled: !isBusy,
    // Two fingers zoom.
    maxPointers: 1,
    activeOffsetX: [-SLOP, SLOP],
    failOffsetY: [-SLOP, SLOP],
    onActivate: () => {
      'worklet'
      cancelAnimation(homeCameraAt)
      from.set(homeCameraAt.get())
    },
    onUpdate: ({translationX}) => {
      'worklet'
      homeCameraAt.set(swipedCamera(from.get(), (shut * translationX) / width))
    },
    onDeactivate: ({velocityX}) => {
      'worklet'
      if (cameraRests(homeCameraAt.get(), shut * velocityX)) homeCameraAt.set(withTiming(1, BACK))
      else scheduleOnRN(closeHomeCamera)
    },
  })
  const place = useAnimatedStyle(() => ({
    transform: [{translateX: shut * (1 - homeCameraAt.get()) * width}],
  }))
  if (!shown) return null
  return (
    <Layer fills isOpen={open} leave={closeHomeCamera}>
      <GestureDetector gesture={pan} touchAction="pan-y">
        <Animated.View testID="homeCamera" style={[StyleSheet.absoluteFill, styles.ground, place]}>
          <ThemeProvider theme="dark">
            <StoryCamera
              key={camera.count}
              isOverHome
              isActive={open}
              leave={() => {
                setCamera(({count}) => ({count, isLeft: true}))
                closeHomeCamera()
              }}
              onBusy={setHomeCameraBusy}
            />
          </ThemeProvider>
        </Animated.View>
      </GestureDetector>
    </Layer>
  )
}

const styles = StyleSheet.create({
  ground: {backgroundColor: '#000'},
})
