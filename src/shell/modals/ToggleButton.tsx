import type {StyleProp, ViewStyle} from 'react-native'
import * as Toggle from '@/components/forms/Toggle'
import {Text} from '@/components/legacy-theme/Text'
import {usePalette} from '@/components/legacy-theme/theme'
import {atoms as a} from '@/components/theme'

interface Props {
  label: string
  isSelected: boolean
  /** Without it the row can't be pressed. */
  onPress?: () => void
  style?: StyleProp<ViewStyle>
}

/** A row that is on or off. */
export function ToggleButton({label, isSelected, onPress, style}: Props) {
  const {text} = usePalette('default')
  return (
    <Toggle.Item
      name={label}
      label={label}
      value={isSelected}
      disabled={!onPress}
      onChange={onPress}
      hitSlop={0}
      style={[a.px_xl, {paddingVertical: 14}, style]}
    >
      <Text type="lg" numberOfLines={1} style={[text, a.flex_1]}>
        {label}
      </Text>
      <Toggle.Checkbox />
    </Toggle.Item>
  )
}
