import {View} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'

interface Props {
  label: string
  color: string
  bg: string
  icon?: IconComponent
}

/** How something stands, on a faint ground of its colour. */
export function StatusChip({label, color, bg, icon: Icon}: Props) {
  return (
    <View
      style={[
        useRow(),
        a.align_center,
        a.gap_xs,
        a.rounded_sm,
        {paddingHorizontal: 8, paddingVertical: 3, backgroundColor: bg},
      ]}
    >
      {Icon && <Icon size="xs" fill={color} />}
      <Text style={[a.text_xs, a.font_semi_bold, {color}]}>{label}</Text>
    </View>
  )
}
