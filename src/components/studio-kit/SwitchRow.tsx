import {useContext} from 'react'
import {View} from 'react-native'
import {InCard} from '@/components/Button/context'
import * as Toggle from '@/components/forms/Toggle'
import {SURFACE_ROW_PAD_Y} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  /** Identifies the switch. */
  name: string
  label: string
  description?: string
  value: boolean
  onChange: (value: boolean) => void
  disabled?: boolean
}

/** The kit's row with a switch at its end. */
export function SwitchRow({name, label, description, value, onChange, disabled}: Props) {
  const {atoms} = useTheme()
  const isInCard = useContext(InCard)
  return (
    <Toggle.Item
      type="switch"
      testID={name}
      name={name}
      label={label}
      value={value}
      onChange={onChange}
      disabled={disabled}
      accessibilityHint={description}
      hitSlop={0}
      style={[a.gap_md, {paddingVertical: SURFACE_ROW_PAD_Y}, isInCard && a.px_md]}
    >
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text style={[a.text_md, a.font_medium]}>{label}</Text>
        {!!description && (
          <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>{description}</Text>
        )}
      </View>
      <Toggle.Switch />
    </Toggle.Item>
  )
}
