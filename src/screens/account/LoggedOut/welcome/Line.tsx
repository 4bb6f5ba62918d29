import {type StyleProp, type TextStyle, View} from 'react-native'
import type {SharedValue} from 'react-native-reanimated'
import {useRow} from '@/components/kit/row'
import {atoms as a} from '@/components/theme'
import {WORD_SPAN} from './motion'
import {Word} from './Word'

const wordsOf = (text: string) => text.split(/\s+/)

/** Where the clock of a line stands once all its words are in. */
export const fullReveal = (text: string) => wordsOf(text).length * WORD_SPAN

interface Props {
  text: string
  reveal: SharedValue<number>
  out: SharedValue<number>
  textStyle: TextStyle
  rise: number
  style?: StyleProp<TextStyle>
}

/** A centred text whose words come in one after the other. */
export function Line({text, reveal, out, textStyle, rise, style}: Props) {
  const row = useRow()
  const gap = (textStyle.fontSize ?? 15) * 0.27
  return (
    <View
      accessible
      accessibilityRole="text"
      accessibilityLabel={text}
      style={[row, a.flex_wrap, a.justify_center, {columnGap: gap}, style]}
    >
      {wordsOf(text).map((word, at) => (
        <Word
          key={at}
          text={word}
          at={at}
          reveal={reveal}
          out={out}
          textStyle={textStyle}
          tint="dark"
          rise={rise}
        />
      ))}
    </View>
  )
}
