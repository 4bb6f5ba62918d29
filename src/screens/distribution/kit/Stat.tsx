/*
 * Shows a figure under a small label, and has screen readers take both as one element. Numeral
 * groups a number and leaves a string as it came.
 */
import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useDir} from './dir'
import {Numeral} from './Numeral'

interface Props {
  label: string
  value: number | string
  positive?: boolean
}

/** A figure under its name. */
export function Stat({label, value, positive = false}: Props) {
  const {atoms, palette} = useTheme()
  const {alignStart, text} = useDir()
  // Numeral puts the style it is given last, so this colour wins over its own.
  return (
    <View accessible style={[a.gap_xs, alignStart]}>
      <Text style={[a.text_xs, a.font_bold, atoms.text_contrast_medium, text]}>{label}</Text>
      <Numeral
        value={value}
        size={26}
        style={{color: positive ? palette.positive_600 : atoms.text.color}}
      />
    </View>
  )
}
