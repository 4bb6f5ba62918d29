import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, View} from 'react-native'
import {useQuietGround} from '@/components/Button/context'
import {MinusIcon} from '@/components/icons/MinusIcon'
import {PlusSmall_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusSmall'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  value: number
  /** At least one is always taken. */
  most: number
  onChange: (value: number) => void
  disabled?: boolean
  /** What is counted; pieces without it. */
  label?: string
  /** Its colour, where it lies on something other than a screen. */
  ground?: string
}

const SIDE = 34
/** Fills the tap up to a finger's width. */
const REACH = 5

/** How many one takes. */
export function QuantityStepper({value, most, onChange, disabled = false, label, ground}: Props) {
  const {t, i18n} = useLingui()
  const quiet = useQuietGround()
  const row = useRow()
  return (
    <View
      accessibilityRole="adjustable"
      accessibilityLabel={label ?? t`Pieces`}
      accessibilityValue={{text: i18n.number(value)}}
      accessibilityActions={[{name: 'increment'}, {name: 'decrement'}]}
      onAccessibilityAction={({nativeEvent: {actionName}}) => {
        const next = value + (actionName === 'increment' ? 1 : -1)
        if (!disabled && next >= 1 && next <= most) onChange(next)
      }}
      style={[row, a.align_center, a.rounded_full, ground ? {backgroundColor: ground} : quiet]}
    >
      <Step
        label={t`One less`}
        disabled={disabled || value <= 1}
        onPress={() => onChange(Math.min(value - 1, most))}
      >
        {fill => <MinusIcon size={18} style={{color: fill}} />}
      </Step>
      <Text
        accessibilityLiveRegion="polite"
        style={[a.text_md, a.font_semi_bold, a.tabular, a.text_center, {minWidth: 24}]}
      >
        {value}
      </Text>
      <Step
        label={t`One more`}
        disabled={disabled || value >= most}
        onPress={() => onChange(value + 1)}
      >
        {fill => <Plus size="sm" fill={fill} />}
      </Step>
    </View>
  )
}

function Step({
  label,
  disabled,
  onPress,
  children,
}: {
  label: string
  disabled: boolean
  onPress: () => void
  children: (fill: string) => ReactNode
}) {
  const {atoms, palette} = useTheme()
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      disabled={disabled}
      hitSlop={REACH}
      onPress={onPress}
      style={({pressed}) => [
        a.align_center,
        a.justify_center,
        {width: SIDE, height: SIDE},
        pressed && {opacity: 0.5},
      ]}
    >
      {children(disabled ? palette.contrast_300 : atoms.text.color)}
    </Pressable>
  )
}
