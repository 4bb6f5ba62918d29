import type {StyleProp, ViewStyle} from 'react-native'
import Animated, {type AnimatedStyle} from 'react-native-reanimated'
import Svg, {Path} from 'react-native-svg'
import {atoms as a} from '@/components/theme'

const TAIL = 'M11.8 41.3 C9.2 43.4 5.3 44.4 1.6 43.6 C3.6 41.4 3.4 37.6 2.6 33.6 L9 34.5 Z'

interface Props {
  size: number
  side: 'left' | 'right'
  light: boolean
  style?: StyleProp<AnimatedStyle<ViewStyle>>
}

/**
 * The tail of a speech bubble, at the foot of what it belongs to. No page of the app has one by
 * now.
 */
export function BubbleTail({size, side, light, style}: Props) {
  const left = side === 'left'
  return (
    <Animated.View
      style={[
        a.absolute,
        a.pointer_events_none,
        {bottom: 0, [side]: 0, width: size, height: size},
        {transformOrigin: left ? '18% 82%' : '82% 82%'},
        style,
      ]}
    >
      <Svg
        width={size}
        height={size}
        viewBox="0 0 44 44"
        style={left ? undefined : {transform: [{scaleX: -1}]}}
      >
        <Path d={TAIL} fill={light ? '#FFFFFF' : 'rgb(44,44,46)'} />
      </Svg>
    </Animated.View>
  )
}
