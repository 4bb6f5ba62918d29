import {useLingui} from '@lingui/react/macro'
import {LayoutAnimation, Pressable, type StyleProp, type TextStyle} from 'react-native'
import {HITSLOP_10} from '@/components/kit/hitslop'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  onPress: () => void
  style?: StyleProp<TextStyle>
}

export function ShowMoreTextButton({onPress, style}: Props) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const reading = useReading()
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t`Show the whole text`}
      hitSlop={HITSLOP_10}
      style={[reading.selfStart, a.py_2xs]}
      onPress={() => {
        LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut)
        onPress()
      }}
    >
      {({pressed}) => (
        <Text style={[a.text_sm, {color: palette.primary_600}, pressed && {opacity: 0.6}, style]}>
          {t`Show more`}
        </Text>
      )}
    </Pressable>
  )
}
