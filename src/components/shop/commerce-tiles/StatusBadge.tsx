import {View} from 'react-native'
import {orderStatusRole, statusColor} from '@/components/orders/status-colors'
import {Text} from '@/components/Text/Text'
import {atoms as a, statusColors, statusInk, tint, useTheme} from '@/components/theme'
import {upperFirst} from '@/lib/strings/text'

interface Props {
  /** Of an order. It gives the colours, and the words where there is no label. */
  status?: string
  label?: string
  /** In place of the status's own. */
  color?: string
  size?: 'sm' | 'md'
}

/** How an order or a part of it stands, in its colour. */
export function StatusBadge({status, label, color, size = 'sm'}: Props) {
  const theme = useTheme()
  const neutral = theme.palette.contrast_600
  const base = color ?? (status ? statusColor(status) : neutral)
  const ink = color
    ? statusInk(theme, color)
    : status
      ? statusColors(theme)[orderStatusRole(status)]
      : neutral
  const isSmall = size === 'sm'
  return (
    <View
      style={[
        a.self_center,
        {
          borderRadius: 10,
          paddingHorizontal: isSmall ? 8 : 10,
          paddingVertical: isSmall ? 2 : 4,
          backgroundColor: tint(base),
        },
      ]}
    >
      <Text
        numberOfLines={1}
        style={[
          a.font_bold,
          {color: ink, fontSize: isSmall ? 10 : 12, textTransform: 'capitalize'},
        ]}
      >
        {label ?? upperFirst(status ?? '')}
      </Text>
    </View>
  )
}
