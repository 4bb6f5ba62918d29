import {StyleSheet} from 'react-native'
import {useKitRTL} from '@/components/kit/direction'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {useTheme} from '@/components/theme'
import {isolated} from '@/lib/strings/text'
import {hasArabicChars} from '@/locale/direction'
import {inlinePress} from '@/platform/inline-press'
import {useTyped} from './useTyped'

const MOST_LETTERS = 22
const MOST_PIECES = 3

/** Short words of a sentence stay in one line. */
export function unbroken(label: string): string {
  const pieces = label.split(' ')
  const isShort = label.length <= MOST_LETTERS && pieces.length <= MOST_PIECES
  return isShort ? pieces.join('\u00A0') : label
}

/** A name in letters that run the other way leaves the rest of the sentence in its order. */
const inItsPlace = (text: string, rtl: boolean) =>
  hasArabicChars(text) === rtl ? text : isolated(text)

interface Props {
  label: string
  /** Only a guess. */
  weak?: boolean
  /** Nothing is known yet: the label asks for it. */
  missing?: boolean
  /** What changes it is open. */
  editing?: boolean
  /** Types itself out whenever it changes. */
  retype?: boolean
  /** The sentence has come true: nothing in it changes any more. */
  done?: boolean
  onPress?: () => void
}

/** A word of a `TappableSentence`, which a tap changes. */
export function Word({label, weak, missing, editing, retype = false, done, onPress}: Props) {
  const {text, text_contrast_medium} = useTheme().atoms
  const rtl = useKitRTL()
  const shown = useTyped(unbroken(label), retype)
  const color = editing ? SPINE_PRIMARY : weak || missing ? text_contrast_medium.color : text.color
  return (
    <Text
      suppressHighlighting
      style={[{color}, !done && styles.dotted, !done && {textDecorationColor: color}]}
      {...(!done && onPress && {onPress, ...inlinePress(onPress)})}
    >
      {shown ? inItsPlace(shown, rtl) : '\u200B'}
    </Text>
  )
}

const styles = StyleSheet.create({
  dotted: {textDecorationLine: 'underline', textDecorationStyle: 'dotted'},
})
