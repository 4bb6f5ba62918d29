import type {ReactNode} from 'react'
import {Pressable, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {readingOf} from '@/components/kit/reading'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

const DESTRUCTIVE = '#FF3B30'
const RADIUS = 12
/** Where a row's words begin: after its icon. */
const TEXT_AT = 60

interface ButtonProps {
  icon: IconComponent
  label: string
  onPress: () => void
  isDark: boolean
}

/** A tile with its name below it. No page of the app has one by now. */
export function QuickActionButton({icon: Icon, label, onPress, isDark}: ButtonProps) {
  const {atoms} = useTheme()
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({pressed}) => [a.align_center, a.gap_xs, {width: 64, opacity: pressed ? 0.6 : 1}]}
    >
      <View
        style={[
          a.align_center,
          a.justify_center,
          isDark ? atoms.bg_contrast_100 : {backgroundColor: '#FFFFFF'},
          {width: 48, height: 48, borderRadius: 14},
        ]}
      >
        <Icon width={22} fill={atoms.text.color} />
      </View>
      <Text numberOfLines={1} style={[a.text_2xs, a.text_center, atoms.text_contrast_medium]}>
        {label}
      </Text>
    </Pressable>
  )
}

interface CardProps {
  children: ReactNode
  isDark: boolean
  style?: StyleProp<ViewStyle>
}

/** A card of rows, on a ground that is a little darker than it, or in the dark a little lighter. */
export function SectionCard({children, isDark, style}: CardProps) {
  const {palette} = useTheme()
  const backgroundColor = isDark ? palette.contrast_50 : '#FFFFFF'
  return (
    <View style={[a.mx_lg, a.overflow_hidden, {borderRadius: RADIUS, backgroundColor}, style]}>
      {children}
    </View>
  )
}

interface RowProps extends ButtonProps {
  isRTL: boolean
  destructive?: boolean
  showChevron?: boolean
}

export function ActionRow({
  icon: Icon,
  label,
  onPress,
  isDark,
  isRTL,
  destructive = false,
  showChevron = false,
}: RowProps) {
  const {text} = useTheme().atoms
  const reading = readingOf(isRTL)
  const color = destructive ? DESTRUCTIVE : text.color
  const pressedGround = isDark ? 'rgba(255,255,255,0.06)' : 'rgba(0,0,0,0.04)'
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({pressed}) => [
        reading.row,
        a.w_full,
        a.align_center,
        a.px_lg,
        a.gap_lg,
        {minHeight: 52},
        pressed && {backgroundColor: pressedGround},
      ]}
    >
      <View style={[a.align_center, {width: 28}]}>
        <Icon width={22} fill={color} />
      </View>
      <Text numberOfLines={1} style={[a.flex_1, a.text_md, a.font_medium, {color}]}>
        {label}
      </Text>
      {showChevron && <RowChevron />}
    </Pressable>
  )
}

/** Between two rows of a card, from where their words begin. */
export function Separator({isDark, isRTL}: {isDark: boolean; isRTL: boolean}) {
  const {palette} = useTheme()
  return (
    <View
      style={[
        readingOf(isRTL).marginStart(TEXT_AT),
        {
          height: StyleSheet.hairlineWidth,
          backgroundColor: isDark ? palette.contrast_200 : palette.contrast_100,
        },
      ]}
    />
  )
}
