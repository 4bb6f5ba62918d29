import {type ReactNode, useEffect, useState} from 'react'
import {Pressable, useWindowDimensions, View} from 'react-native'
import Animated, {useAnimatedStyle, useSharedValue, withSpring} from 'react-native-reanimated'
import {Layer} from '@/components/layer/Layer'
import {atoms as a, ThemeProvider, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useOnTouch} from '@/state/shell/layers'
import {ARROW_HALF_SIZE, ARROW_SIZE, BUBBLE_MAX_WIDTH, MIN_EDGE_SPACE} from './constants'
import {placeBubble, type Rect} from './place'

interface Props {
  label: string
  position: 'top' | 'bottom'
  target: Rect
  onClose: () => void
  children?: ReactNode
}

/** The bubble. Any touch and the back button close it. */
export function Bubble({label, position, target, onClose, children}: Props) {
  const {atoms, palette, name} = useTheme()
  const {width, height} = useWindowDimensions()
  const {top, bottom} = useSafeAreaInsets()
  const [size, setSize] = useState({width: 0, height: 0})
  const place = placeBubble(target, size, {width, height, top, bottom}, position)

  const grown = useSharedValue(0)
  const isMeasured = size.width > 0
  useEffect(() => {
    if (isMeasured) grown.set(withSpring(1, {mass: 1, stiffness: 500, damping: 34}))
  }, [isMeasured, grown])
  const growing = useAnimatedStyle(() => ({
    opacity: Math.min(1, grown.get() * 1.6),
    transform: [{scale: 0.8 + 0.2 * grown.get()}],
  }))

  useOnTouch(onClose)

  // It stands out from every ground: dark on a light screen, lighter than a dark one.
  const ground = name === 'light' ? palette.contrast_900 : palette.contrast_200
  return (
    <Layer covers={false} leave={onClose}>
      <Animated.View
        onLayout={({nativeEvent: {layout}}) => {
          // Told again once it has its place.
          if (layout.width !== size.width || layout.height !== size.height) setSize(layout)
        }}
        style={[
          a.absolute,
          atoms.shadow_sm,
          a.rounded_lg,
          {
            left: place.left,
            top: place.top,
            maxWidth: Math.min(BUBBLE_MAX_WIDTH, width - 2 * MIN_EDGE_SPACE),
            transformOrigin: place.side === 'top' ? 'center bottom' : 'center top',
          },
          growing,
        ]}
      >
        <View
          style={[
            a.absolute,
            {
              width: ARROW_SIZE,
              height: ARROW_SIZE,
              left: place.arrow - ARROW_HALF_SIZE,
              borderRadius: ARROW_SIZE / 6,
              backgroundColor: ground,
              transform: [{rotate: '45deg'}],
            },
            place.side === 'top' ? {bottom: -ARROW_HALF_SIZE} : {top: -ARROW_HALF_SIZE},
          ]}
        />
        <Pressable
          accessible
          accessibilityRole="alert"
          accessibilityLabel={label}
          onPress={onClose}
          style={[a.px_md, a.py_sm, a.rounded_lg, {backgroundColor: ground}]}
        >
          <ThemeProvider theme={name === 'light' ? 'dark' : name}>{children}</ThemeProvider>
        </Pressable>
      </Animated.View>
    </Layer>
  )
}
