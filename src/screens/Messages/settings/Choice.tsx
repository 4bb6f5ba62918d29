/*
 * Draws a titled card in which one of several options can be picked, with an icon, a label and
 * room for a check mark on each row. It keeps no choice of its own: the caller passes the current
 * value, and a press only reports the new one. The check mark reads its state from the toggle item
 * around it, so it has to be rendered inside one.
 */
import {View} from 'react-native'
import * as Toggle from '@/components/forms/Toggle'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import type {IconComponent} from '@/components/icons/template'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a, useTheme} from '@/components/theme'

interface Props<Value extends string> {
  title: string
  footnote?: string
  options: readonly {value: Value; label: string; icon: IconComponent}[]
  value: Value
  /**
   * Not called when the group reports an empty selection, nor for an option whose value is an
   * empty string.
   */
  onChange: (value: Value) => void
}

/** A card with one row for each answer. */
export function Choice<Value extends string>({
  title,
  footnote,
  options,
  value,
  onChange,
}: Props<Value>) {
  const {text} = useTheme().atoms
  return (
    <Toggle.Group
      type="radio"
      label={title}
      values={[value]}
      onChange={([chosen]) => chosen && onChange(chosen as Value)}
    >
      <Surface title={title} footnote={footnote}>
        {options.map(({value: name, label, icon: Icon}) => (
          <Toggle.Item
            key={name}
            name={name}
            label={label}
            style={[a.px_lg, a.gap_md, {minHeight: 52}]}
          >
            <Icon width={22} fill={text.color} />
            <View style={a.flex_1}>
              <Toggle.LabelText>{label}</Toggle.LabelText>
            </View>
            <Chosen />
          </Toggle.Item>
        ))}
      </Surface>
    </Toggle.Group>
  )
}

/**
 * The box keeps its width of 20 when nothing is drawn in it, so the labels don't shift as the
 * choice moves.
 */
function Chosen() {
  const {palette} = useTheme()
  const {selected} = Toggle.useItemContext()
  return (
    <View style={{width: 20}}>{selected && <Check width={20} fill={palette.primary_500} />}</View>
  )
}
