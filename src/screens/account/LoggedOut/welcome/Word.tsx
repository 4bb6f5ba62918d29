import type {StyleProp, TextStyle} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import {wordAt} from './motion'

interface Props {
  text: string
  /** Its place in the line, from 0. */
  at: number
  /** The line's clock. */
  reveal: SharedValue<number>
  /** Grows to 1 as the line leaves. */
  out: SharedValue<number>
  textStyle?: StyleProp<TextStyle>
  /** How far the word travels up as it comes in. */
  rise: number
}

export function Word({text, at, reveal, out, textStyle, rise}: Props) {
  const moved = useAnimatedStyle(() => {
    const {opacity, shift} = wordAt(reveal.get(), at, out.get(), rise)
    return {opacity, transform: [{translateY: shift}]}
  })
  return (
    <Animated.View style={moved}>
      <Text maxFontSizeMultiplier={1.3} style={textStyle}>
        {text}
      </Text>
    </Animated.View>
  )
}
