import {type ReactNode, useLayoutEffect} from 'react'
import {StyleSheet} from 'react-native'
import {
  GestureDetector,
  usePanGesture,
  usePinchGesture,
  useRotationGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler'
import Animated, {useAnimatedStyle, useSharedValue} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {atoms as a} from '@/components/theme'

/** Where something lies on the canvas: its middle in parts of it, its turn in degrees. */
interface Placement {
  positionX: number
  positionY: number
  scale: number
  rotation: number
}

export interface Canvas {
  width: number
  height: number
}

interface Props extends Placement {
  canvas: Canvas
  label: string
  /** It lies over what else stands there. */
  isSelected: boolean
  /** Two fingers change its size and turn it. */
  canTurn?: boolean
  onPlace: (placement: Placement) => void
  onTap: () => void
  children: ReactNode
}

const DEGREES = 180 / Math.PI

/** Lies on the picture and follows the fingers; where they leave it, it stays. */
export function Movable({
  canvas,
  label,
  isSelected,
  canTurn = false,
  onPlace,
  onTap,
  children,
  ...placement
}: Props) {
  const {width: canvasWidth, height: canvasHeight} = canvas
  const {positionX, positionY, scale, rotation} = placement
  const savedPosX = useSharedValue(positionX)
  const savedPosY = useSharedValue(positionY)
  const savedScale = useSharedValue(scale)
  const savedRotation = useSharedValue(rotation)
  const translateX = useSharedValue(0)
  const translateY = useSharedValue(0)
  const liveScale = useSharedValue(1)
  const liveRotation = useSharedValue(0)

  // An undone step puts it elsewhere.
  useLayoutEffect(() => {
    savedPosX.set(positionX)
    savedPosY.set(positionY)
    savedScale.set(scale)
    savedRotation.set(rotation)
  }, [positionX, positionY, scale, rotation, savedPosX, savedPosY, savedScale, savedRotation])

  /** Fingers leave one after another; the place that they left counts once, with the last. */
  const fingers = useSharedValue(0)
  const take = () => {
    'worklet'
    fingers.set(fingers.get() + 1)
  }
  const letGo = () => {
    'worklet'
    fingers.set(fingers.get() - 1)
    if (fingers.get() > 0) return
    scheduleOnRN(onPlace, {
      positionX: savedPosX.get(),
      positionY: savedPosY.get(),
      scale: savedScale.get(),
      rotation: savedRotation.get(),
    })
  }
  const pan = usePanGesture({
    minDistance: 3,
    onActivate: take,
    onUpdate: event => {
      'worklet'
      translateX.set(event.translationX)
      translateY.set(event.translationY)
    },
    onDeactivate: () => {
      'worklet'
      const within = (part: number) => Math.min(1, Math.max(0, part))
      savedPosX.set(within(savedPosX.get() + translateX.get() / canvasWidth))
      savedPosY.set(within(savedPosY.get() + translateY.get() / canvasHeight))
      translateX.set(0)
      translateY.set(0)
      letGo()
    },
  })
  const pinch = usePinchGesture({
    enabled: canTurn,
    onActivate: take,
    onUpdate: event => {
      'worklet'
      liveScale.set(event.scale)
    },
    onDeactivate: () => {
      'worklet'
      savedScale.set(savedScale.get() * liveScale.get())
      liveScale.set(1)
      letGo()
    },
  })
  const turn = useRotationGesture({
    enabled: canTurn,
    onActivate: take,
    onUpdate: event => {
      'worklet'
      liveRotation.set(event.rotation)
    },
    onDeactivate: () => {
      'worklet'
      savedRotation.set(savedRotation.get() + liveRotation.get() * DEGREES)
      liveRotation.set(0)
      letGo()
    },
  })
  const tap = useTapGesture({
    maxDistance: 10,
    onActivate: () => {
      'worklet'
      scheduleOnRN(onTap)
    },
  })
  const gesture = useSimultaneousGestures(pan, pinch, turn, tap)

  const placed = useAnimatedStyle(() => ({
    transform: [
      {translateX: (savedPosX.get() - 0.5) * canvasWidth + translateX.get()},
      {translateY: (savedPosY.get() - 0.5) * canvasHeight + translateY.get()},
      {scale: savedScale.get() * liveScale.get()},
      {rotate: `${savedRotation.get() + liveRotation.get() * DEGREES}deg`},
    ],
  }))
  return (
    <Animated.View
      pointerEvents="box-none"
      style={[StyleSheet.absoluteFill, styles.middle, isSelected && styles.onTop, placed]}
    >
      <GestureDetector gesture={gesture}>
        <Animated.View
          accessible
          accessibilityLabel={label}
          style={[styles.touch, isSelected && styles.selected]}
        >
          {children}
        </Animated.View>
      </GestureDetector>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  middle: {...a.align_center, ...a.justify_center},
  onTop: {zIndex: 1},
  touch: {padding: 8, borderWidth: 1.5, borderColor: 'transparent', borderRadius: 8},
  selected: {borderColor: 'rgba(255,255,255,0.8)'},
})
