import {Pressable} from 'react-native'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {useRow} from '@/components/kit/row'
import {MIN_TAP} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  testID?: string
  label: string
  hint?: string
  onPress: () => void
}

/** The way to a new record of a list, over its first row. */
export function AddRow({testID, label, hint = '', onPress}: Props) {
  const {palette} = useTheme()
  const row = useRow()
  const color = palette.primary_600
  return (
    <Pressable
      testID={testID}
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_sm,
        a.px_lg,
        {minHeight: MIN_TAP},
        pressed && {opacity: 0.6},
      ]}
    >
      <Plus size="sm" fill={color} />
      <Text style={[a.text_md, a.font_semi_bold, {color}]}>{label}</Text>
    </Pressable>
  )
}
