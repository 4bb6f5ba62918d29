import type {ReactNode} from 'react'
import {View} from 'react-native'
import * as Toggle from '@/components/forms/Toggle'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {SURFACE_ROW_PAD_Y} from '@/components/kit/tokens'
import {Icon, type KitIcon} from '@/components/studio-kit/Icon'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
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
export const SettingsToggleRow = ({title, accessibilityHint, ...rest}: ToggleRowProps) => {
  const {icon, subtitle, ...item} = rest
  return (
    <Toggle.Item
      {...item}
      name={title}
      type="switch"
      label={title}
      accessibilityHint={accessibilityHint ?? subtitle}
      style={ROW}
    >
      <Words icon={icon} title={title} subtitle={subtitle} />
      <Toggle.Switch />
    </Toggle.Item>
  )
}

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
          style={ROW}
        >
          <Words icon={option.icon} title={option.label} subtitle={option.subtitle} />
          <Chosen />
        </Toggle.Item>
      ))}
    </Surface>
  </Toggle.Group>
)

const ROW = [a.px_md, a.gap_md, {paddingVertical: SURFACE_ROW_PAD_Y}]

/** What a row says, as the kit's own rows do. */
function Words({icon, title, subtitle}: Pick<RowProps, 'icon' | 'title' | 'subtitle'>): ReactNode {
  const {text_contrast_medium} = useTheme().atoms
  const faded = Toggle.useItemContext().disabled && {opacity: 0.5}
  return (
    <>
      {icon && (
        <View style={faded}>
          <Icon icon={icon} size="lg" />
        </View>
      )}
      <View style={[a.flex_1, a.gap_2xs, faded]}>
        <Text style={[a.text_md, a.font_medium]}>{title}</Text>
        {!!subtitle && (
          <Text style={[a.text_sm, a.leading_snug, text_contrast_medium]}>{subtitle}</Text>
        )}
      </View>
    </>
  )
}

function Chosen() {
  const {palette} = useTheme()
  const {selected} = Toggle.useItemContext()
  return (
    <View style={{width: 20, height: 20}}>
      {selected && <Check width={20} fill={palette.primary_500} />}
    </View>
  )
}
