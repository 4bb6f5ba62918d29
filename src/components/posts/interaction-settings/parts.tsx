import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, View} from 'react-native'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {useSheetInk} from '@/components/MirvakSheet/ink'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, transparentifyColor, useTheme} from '@/components/theme'

export function HeroHeader({title, text}: {title: string; text: string}) {
  const {atoms} = useTheme()
  const {textStart: side} = useReading()
  return (
    <View style={a.gap_xs}>
      <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold, side]}>
        {title}
      </Text>
      <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_medium, side]}>{text}</Text>
    </View>
  )
}

export const SectionLabelText = ({children}: {children: ReactNode}) => (
  <Text accessibilityRole="header" style={[a.text_lg, a.font_semi_bold, useReading().textStart]}>
    {children}
  </Text>
)

interface ChipProps {
  icon: IconComponent
  label: string
  active: boolean
  onPress: () => void
}

/** One group of people that may reply, or may not. */
export function AllowChip({icon: Icon, label, active, onPress}: ChipProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {button} = useSheetInk()
  const ink = active ? atoms.text.color : atoms.text_contrast_medium.color
  const Mark = active ? Check : Icon
  const row = useRow()
  return (
    <Pressable
      role="checkbox"
      aria-checked={active}
      accessibilityLabel={label}
      accessibilityHint={
        active ? t`Currently allowed. Tap to remove.` : t`Currently not allowed. Tap to allow.`
      }
      hitSlop={{top: 4, bottom: 4}}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_xs,
        a.px_md,
        a.rounded_full,
        {
          height: 36,
          borderWidth: 1,
          borderColor: active ? ink : 'transparent',
          backgroundColor: active ? transparentifyColor(atoms.text.color, 0.08) : button,
          opacity: pressed ? 0.7 : 1,
        },
      ]}
    >
      <Mark size="sm" fill={ink} />
      <Text numberOfLines={1} style={[a.text_sm, a.font_medium, {color: ink, maxWidth: 220}]}>
        {label}
      </Text>
    </Pressable>
  )
}

const TRACK = {width: 46, height: 28}
const KNOB = 22

/** Only shows: the row around it is what one presses. */
export function CustomSwitch({value}: {value: boolean}) {
  const {palette} = useTheme()
  const {alignStart, alignEnd} = useReading()
  return (
    <View
      style={[
        TRACK,
        a.rounded_full,
        a.justify_center,
        value ? alignEnd : alignStart,
        {
          paddingHorizontal: 3,
          backgroundColor: value ? ACCENT_RAMP.primary_600 : palette.contrast_300,
        },
      ]}
    >
      <View style={[a.rounded_full, {width: KNOB, height: KNOB, backgroundColor: '#FFFFFF'}]} />
    </View>
  )
}

export function RowDivider() {
  const {rule} = useSheetInk()
  return <View style={{height: 1, backgroundColor: rule}} />
}
