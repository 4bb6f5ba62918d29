import {View} from 'react-native'
import * as Toggle from '@/components/forms/Toggle'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {SURFACE_ROW_PAD_Y} from '@/components/kit/tokens'
import type {KitIcon} from '@/components/studio-kit/Icon'
import {ItemWords} from '@/components/studio-kit/ItemWords'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {SwitchRow} from '@/components/studio-kit/SwitchRow'
import {atoms as a, useTheme} from '@/components/theme'

interface RowProps {
  testID?: string
  icon?: KitIcon
  title: string
  subtitle?: string
  /** Shows all of the subtitle, however long. */
  subtitleWhole?: boolean
  /** What is chosen behind the row, in a word. */
  value?: string
  accessibilityLabel?: string
  accessibilityHint?: string
  accessibilityValue?: {text: string}
  /** A row without it only tells something. */
  onPress?: () => void
}

export const SettingsRow = ({subtitleWhole = false, ...rest}: RowProps) => (
  <Row
    {...rest}
    titleLines={2}
    subtitleLines={subtitleWhole ? 'all' : 1}
    chevron={!!rest.onPress}
  />
)

interface ToggleRowProps {
  testID?: string
  icon?: KitIcon
  title: string
  subtitle?: string
  accessibilityHint?: string
  value: boolean
  disabled?: boolean
  onChange: (value: boolean) => void
}

/** A row with a switch. The whole row answers. */
export const SettingsToggleRow = ({title, subtitle, ...rest}: ToggleRowProps) => (
  <SwitchRow {...rest} name={title} label={title} description={subtitle} />
)

interface ChoiceProps<Value extends string> {
  title?: string
  /** What is asked, where no title says it. */
  label?: string
  footnote?: string
  options: readonly {value: Value; label: string; subtitle?: string; icon?: KitIcon}[]
  value: Value
  disabled?: boolean
  onChange: (value: Value) => void
}

/** A group with one row for each answer, of which one holds. */
export const SettingsChoice = <Value extends string>({
  title,
  label = title ?? '',
  footnote,
  options,
  value,
  disabled,
  onChange,
}: ChoiceProps<Value>) => (
  <Toggle.Group
    type="radio"
    label={label}
    values={[value]}
    disabled={disabled}
    onChange={([chosen]) => chosen && chosen !== value && onChange(chosen as Value)}
  >
    <Surface title={title} footnote={footnote}>
      {options.map(option => (
        <Toggle.Item
          key={option.value}
          name={option.value}
          label={option.label}
          accessibilityHint={option.subtitle}
          hitSlop={0}
          style={ROW}
        >
          <ItemWords icon={option.icon} title={option.label} subtitle={option.subtitle} />
          <Chosen />
        </Toggle.Item>
      ))}
    </Surface>
  </Toggle.Group>
)

const ROW = [a.px_md, a.gap_md, {paddingVertical: SURFACE_ROW_PAD_Y}]

function Chosen() {
  const {palette} = useTheme()
  const {selected} = Toggle.useItemContext()
  return (
    <View style={{width: 20, height: 20}}>
      {selected && <Check width={20} fill={palette.primary_500} />}
    </View>
  )
}
