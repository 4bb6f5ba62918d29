/*
 * Lays a white ring around its children that swells and fades while it is on. The ring takes no
 * touches and no room in the layout.
 */
import type {ReactNode} from 'react'
import {View} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {LIVE} from './look'
import {useSwing} from './motion'

interface Props {
  on: boolean
  small?: boolean
  children: ReactNode
}

/** A ring around whoever speaks. */
export function Breathing({on, small = false, children}: Props) {
  const swing = useSwing(on, {each: 1100, rest: 200})
  const gap = small ? 4 : 6
  // At a swing of 1 the small ring stands at scale 1.12 and opacity 0.15; at 0, at scale 1 and
  // opacity 0.55. When off, it is invisible whatever the swing.
  const growth = small ? 0.12 : 0.1
  const breath = useAnimatedStyle(() => ({
    opacity: on ? 0.55 - 0.4 * swing.get() : 0,
    transform: [{scale: 1 + growth * swing.get()}],
  }))
  return (
    <View>
      {children}
      <Animated.View
        style={[
          {
            position: 'absolute',
            top: -gap,
            right: -gap,
            bottom: -gap,
            left: -gap,
            borderRadius: 999,
            borderWidth: 2,
            borderColor: LIVE.white,
            pointerEvents: 'none',
          },
          breath,
        ]}
      />
    </View>
  )
}
