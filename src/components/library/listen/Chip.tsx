import {Pressable} from 'react-native'
import {useIslandPress} from '@/components/island/press'
import {circleTint} from '@/components/island/tint'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  label: string
  on: boolean
  onPress: () => void
  testID?: string
}

/** One choice of a row of them. */
export function Chip({label, on, onPress, testID}: Props) {
  const theme = useTheme()
  const press = useIslandPress()
  const {text, bg} = theme.atoms
  return (
    <Pressable
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-selected={on}
      hitSlop={{top: 6, bottom: 6}}
      {...press(onPress)}
      style={({pressed}) => [
        a.rounded_full,
        a.px_lg,
        a.py_sm,
        {backgroundColor: on ? text.color : circleTint(theme)},
        pressed && {opacity: 0.6},
      ]}
    >
      <Text style={[a.text_sm, a.font_semi_bold, {color: on ? bg.backgroundColor : text.color}]}>
        {label}
      </Text>
    </Pressable>
  )
}
