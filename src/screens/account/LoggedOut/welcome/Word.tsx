import type {StyleProp, TextStyle} from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
} from 'react-native-reanimated'
import type {BlurTint} from '@/components/glass/native'
import {Text} from '@/components/Text/Text'
import {IS_IOS} from '@/env'
import {Defocus} from './Defocus'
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
  /** Of the ground that it stands on. */
  tint: BlurTint
  /** How far the word travels up as it comes in. */
  rise: number
}

export function Word(props: Props) {
  const {text, at, reveal, out, textStyle, rise} = props
  const moved = useAnimatedStyle(() => {
    const {opacity, shift} = wordAt(reveal.get(), at, out.get(), rise)
    return {opacity, transform: [{translateY: shift}]}
  })
  return (
    <Animated.View style={moved}>
      <Text maxFontSizeMultiplier={1.3} style={textStyle}>
        {text}
      </Text>
      {IS_IOS && <Blurred {...props} />}
    </Animated.View>
  )
}

function Blurred({at, reveal, out, rise, tint}: Props) {
  const amount = useDerivedValue(() => wordAt(reveal.get(), at, out.get(), rise).blur)
  return <Defocus amount={amount} tint={tint} />
}
