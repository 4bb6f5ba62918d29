import {useContext} from 'react'
import {InCard} from '@/components/Button/context'
import * as Toggle from '@/components/forms/Toggle'
import {SURFACE_ROW_PAD_Y} from '@/components/kit/tokens'
import {atoms as a} from '@/components/theme'
import type {KitIcon} from './Icon'
import {ItemWords} from './ItemWords'

interface Props {
  /** Identifies the switch. */
  name: string
  testID?: string
  icon?: KitIcon
  label: string
  description?: string
  accessibilityHint?: string
  value: boolean
  onChange: (value: boolean) => void
  disabled?: boolean
}

/** The row with a switch at its end, for pages, forms and cards; a panel from below has `SheetSwitchRow`. */
export function SwitchRow({
  name,
  testID = name,
  icon,
  label,
  description,
  accessibilityHint = description,
  ...item
}: Props) {
  const isInCard = useContext(InCard)
  return (
    <Toggle.Item
      {...item}
      type="switch"
      testID={testID}
      name={name}
      label={label}
      accessibilityHint={accessibilityHint}
      hitSlop={0}
      style={[a.gap_md, {paddingVertical: SURFACE_ROW_PAD_Y}, isInCard && a.px_md]}
    >
      <ItemWords icon={icon} title={label} subtitle={description} />
      <Toggle.Switch />
    </Toggle.Item>
  )
}
