/*
 * Wraps the toggle components into a labelled radio group and a labelled switch for the debug
 * forms. Both hold no state: the caller passes the value and gets the new one through onChange.
 */
import {View} from 'react-native'
import * as Toggle from '@/components/forms/Toggle'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'

interface GroupProps<Option extends string> {
  label: string
  options: Option[]
  /**
   * Changes the words shown, while the option itself stays the key and the value reported to
   * onChange.
   */
  nameOf?: (option: Option) => string
  value: Option
  onChange: (option: Option) => void
}

/**
 * Toggle.Group deals in arrays of strings, so the one value is wrapped on the way in and unwrapped
 * on the way out. The cast holds because the item names come from options.
 */
export const Group = <Option extends string>({
  label,
  options,
  nameOf = option => option,
  value,
  onChange,
}: GroupProps<Option>) => (
  <View style={a.gap_xs}>
    <Text style={[a.text_sm, a.font_semi_bold]}>{label}</Text>
    <Toggle.Group
      type="radio"
      label={label}
      values={[value]}
      onChange={([chosen]) => onChange(chosen as Option)}
    >
      <View style={[a.flex_row, a.flex_wrap, a.gap_md]}>
        {options.map(option => (
          <Toggle.Item key={option} name={option} label={nameOf(option)}>
            <Toggle.Radio />
            <Toggle.LabelText>{nameOf(option)}</Toggle.LabelText>
          </Toggle.Item>
        ))}
      </View>
    </Toggle.Group>
  </View>
)

interface SwitchProps {
  label: string
  value: boolean
  onChange: (value: boolean) => void
}

export const Switch = ({label, ...rest}: SwitchProps) => (
  <Toggle.Item name={label} type="switch" label={label} {...rest}>
    <Toggle.Switch />
    <Toggle.LabelText>{label}</Toggle.LabelText>
  </Toggle.Item>
)
