import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet} from 'react-native'
import {PinLocation_Stroke2_Corner0_Rounded as Place} from '@/components/icons/PinLocation'
import {TinyChevronBottom_Stroke2_Corner0_Rounded as Down} from '@/components/icons/TinyChevronBottom'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  city: string | null
  onPress: () => void
}

/** Says whose shops are shown, and opens the list of cities. */
export function CityChip({city, onPress}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  const ink = atoms.text_contrast_medium.color
  return (
    <Pressable
      testID="cityChip"
      accessibilityRole="button"
      accessibilityLabel={t`City`}
      accessibilityHint={t`Opens the list of cities`}
      accessibilityValue={{text: city ?? t`All cities`}}
      hitSlop={{top: 4, bottom: 4}}
      onPress={onPress}
      style={({pressed}) => [
        row,
        styles.chip,
        pressed ? atoms.bg_contrast_50 : atoms.bg_contrast_25,
      ]}
    >
      <Place width={16} fill={ink} />
      <Text numberOfLines={1} style={[a.flex_shrink, a.text_sm, a.font_bold]}>
        {city ?? t`All cities`}
      </Text>
      <Down width={12} fill={ink} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  chip: {
    height: 38,
    maxWidth: 220,
    paddingHorizontal: 12,
    gap: 6,
    alignItems: 'center',
    borderRadius: 19,
  },
})
