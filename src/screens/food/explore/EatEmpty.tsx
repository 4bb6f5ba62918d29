import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {BowlIcon} from '@/components/icons/BowlIcon'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useHaptics} from '@/state/preferences/useHaptics'

interface Props {
  title: string
  text: string
  /** What can be done about it. */
  way: string
  onWay: () => void
}

/** The tab without a dish, and the way to some. */
export function EatEmpty({title, text, way, onWay}: Props) {
  const {atoms} = useTheme()
  const haptic = useHaptics()
  return (
    <View testID="eatEmpty" style={[a.align_center, a.gap_md, a.px_2xl, a.py_3xl]}>
      <View
        style={[
          a.rounded_full,
          a.align_center,
          a.justify_center,
          atoms.bg_contrast_25,
          {width: 64, height: 64},
        ]}
      >
        <BowlIcon size={28} style={atoms.text_contrast_high} />
      </View>
      <Text accessibilityRole="header" style={[a.text_lg, a.font_bold, a.text_center]}>
        {title}
      </Text>
      <Text
        style={[
          a.text_md,
          a.leading_snug,
          a.text_center,
          atoms.text_contrast_medium,
          {maxWidth: 300},
        ]}
      >
        {text}
      </Text>
      <Button
        label={way}
        color="secondary"
        size="large"
        style={a.mt_sm}
        onPress={() => {
          haptic('Light')
          onWay()
        }}
      >
        <ButtonText>{way}</ButtonText>
      </Button>
    </View>
  )
}
