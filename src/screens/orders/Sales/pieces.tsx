import type {ReactElement, ReactNode} from 'react'
import {Pressable, View} from 'react-native'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, DANGER, statusColors, useIsTextLarge, useTheme} from '@/components/theme'
import {useCatchesTapOnLeaving} from '@/state/shell/layers'

interface CellProps {
  label: string
  value: string
  highlight?: boolean
}

const HALF = {flexGrow: 1, flexBasis: '40%'} as const

/** One figure of the strip above the list. */
export function SummaryCell({label, value, highlight = false}: CellProps) {
  const named = useNamed()
  const theme = useTheme()
  const {atoms} = theme
  const color = highlight ? statusColors(theme).danger : atoms.text.color
  const width = useIsTextLarge() ? HALF : a.flex_1
  return (
    <View
      accessible
      accessibilityLabel={named(label, value)}
      style={[width, a.align_center, a.gap_2xs, a.py_md, atoms.bg_contrast_25]}
    >
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        style={[a.text_lg, a.font_bold, a.tabular, {color}]}
      >
        {value}
      </Text>
      <Text
        numberOfLines={3}
        style={[a.text_xs, a.px_2xs, a.text_center, atoms.text_contrast_medium]}
      >
        {label}
      </Text>
    </View>
  )
}

interface CardProps {
  testID?: string
  accessibilityHint: string
  /** Of its edge. */
  color?: string
  onPress: () => void
  children: ReactNode
  /** Stands on the card, and is pressed by itself. */
  actions?: ReactNode
}

/** It has no name of its own, so that all it shows is read out: what its buttons decide on, too. */
export function OrderCard({color, children, actions, ...press}: CardProps) {
  const {atoms} = useTheme()
  return (
    <View
      style={[
        a.curve_continuous,
        atoms.shadow_sm,
        atoms.bg,
        {borderWidth: 1, borderRadius: RADIUS.surface},
        {borderColor: color ?? atoms.border_contrast_low.borderColor},
      ]}
    >
      <Pressable
        {...press}
        role="button"
        style={({pressed}) => [
          a.p_md,
          a.gap_sm,
          {borderRadius: RADIUS.surface - 1},
          pressed && atoms.bg_contrast_25,
        ]}
      >
        {children}
      </Pressable>
      {actions}
    </View>
  )
}

export function MetaBadge({icon, label}: {icon: ReactElement; label: string}) {
  const {atoms} = useTheme()
  const {row} = useReading()
  return (
    <View
      style={[
        row,
        a.align_center,
        a.gap_xs,
        a.px_sm,
        a.rounded_full,
        atoms.bg_contrast_25,
        {paddingVertical: 3},
      ]}
    >
      {icon}
      <Text
        numberOfLines={1}
        style={[a.text_xs, a.font_semi_bold, a.tabular, atoms.text_contrast_medium]}
      >
        {label}
      </Text>
    </View>
  )
}

interface ActionProps {
  testID?: string
  label: string
  color: string
  onPress: () => void
  loading?: boolean
}

export function ActionBtn({testID, label, color, onPress, loading = false}: ActionProps) {
  const {palette} = useTheme()
  return (
    <Pressable
      testID={testID}
      role="button"
      accessibilityLabel={label}
      aria-busy={loading}
      disabled={loading}
      onPressIn={useCatchesTapOnLeaving()}
      onPress={onPress}
      style={({pressed}) => [
        a.flex_1,
        a.align_center,
        a.justify_center,
        a.px_md,
        a.rounded_full,
        {minHeight: 40, backgroundColor: color, opacity: loading || pressed ? 0.6 : 1},
      ]}
    >
      <Text
        numberOfLines={1}
        style={[a.text_sm, a.font_semi_bold, a.text_center, {color: palette.white}]}
      >
        {label}
      </Text>
    </Pressable>
  )
}

interface ChipProps {
  title: string
  count?: number
  isSelected: boolean
  onPress: () => void
}

export function FilterChip({title, count = 0, isSelected, onPress}: ChipProps) {
  const theme = useTheme()
  const {atoms, palette} = theme
  const {listed, row} = useReading()
  const ink = isSelected ? atoms.bg.backgroundColor : atoms.text.color
  const ground = isSelected ? {backgroundColor: atoms.text.color} : atoms.bg_contrast_25
  return (
    <Pressable
      role="button"
      accessibilityLabel={listed([title, count])}
      aria-selected={isSelected}
      hitSlop={{top: 6, bottom: 6}}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_xs,
        a.px_md,
        a.rounded_md,
        ground,
        {minHeight: 36, opacity: pressed ? 0.6 : 1},
      ]}
    >
      <Text style={[a.text_sm, a.font_semi_bold, {color: ink}]}>{title}</Text>
      {count > 0 && (
        <View
          style={[
            a.rounded_full,
            a.px_xs,
            a.align_center,
            {minWidth: 20, backgroundColor: isSelected ? DANGER : atoms.bg.backgroundColor},
          ]}
        >
          <Text
            style={[
              a.text_xs,
              a.font_bold,
              a.tabular,
              {color: isSelected ? palette.white : statusColors(theme).danger},
            ]}
          >
            {count}
          </Text>
        </View>
      )}
    </Pressable>
  )
}
