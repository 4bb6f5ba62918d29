import {type ReactNode, useContext} from 'react'
import {type StyleProp, type TextStyle, View} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {readingOf} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, tokens, useTheme} from '@/components/theme'
import {TextFieldContext} from './context'

interface TextProps {
  children?: ReactNode
  style?: StyleProp<TextStyle>
}

export function LabelText({nativeID, children, style}: TextProps & {nativeID?: string}) {
  const {text_contrast_medium} = useTheme().atoms
  return (
    <Text
      nativeID={nativeID}
      style={[a.text_sm, a.font_medium, text_contrast_medium, a.mb_sm, style]}
    >
      {children}
    </Text>
  )
}

interface SuffixProps extends TextProps {
  label?: string
  accessibilityHint?: string
}

/** A word after what is typed. */
export function SuffixText({children, label, accessibilityHint, style}: SuffixProps) {
  const {hovered, focused, isArabic} = useContext(TextFieldContext)
  const {atoms, palette} = useTheme()
  return (
    <Text
      numberOfLines={1}
      accessibilityLabel={label}
      accessibilityHint={accessibilityHint}
      style={[
        a.z_20,
        readingOf(isArabic).paddingEnd(space.sm),
        a.text_md,
        a.pointer_events_none,
        atoms.text_contrast_medium,
        (hovered || focused) && {color: palette.contrast_800},
        style,
      ]}
    >
      {children}
    </Text>
  )
}

const {space, fontSize} = tokens
const BEFORE_TEXT = space.md + space.xl + space.xs + space.xs

/** Shows how a text could go on, right where the typed part ends. */
export function GhostText({children, value}: {children?: ReactNode; value: string}) {
  const reading = readingOf(useContext(TextFieldContext).isArabic)
  const {atoms} = useTheme()
  return (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={[
        a.absolute,
        a.z_10,
        a.max_w_full,
        a.overflow_hidden,
        a.pointer_events_none,
        reading.atStart(0),
        reading.paddingStart(BEFORE_TEXT),
      ]}
    >
      <Text
        numberOfLines={1}
        style={[
          a.text_md,
          a.w_full,
          reading.textStart,
          {color: 'transparent', lineHeight: fontSize.md * 1.1875},
        ]}
      >
        {children}
        <Text style={atoms.text_contrast_low}>{value}</Text>
      </Text>
    </View>
  )
}

export function Icon({icon: Glyph}: {icon: IconComponent}) {
  const {hovered, focused, isInvalid, isArabic} = useContext(TextFieldContext)
  const {palette} = useTheme()
  const fill = isInvalid
    ? palette.negative_600
    : hovered || focused
      ? palette.contrast_800
      : palette.contrast_500
  return (
    <View style={[a.z_20, a.pointer_events_none, readingOf(isArabic).paddingEnd(space.xs)]}>
      <Glyph size="md" fill={fill} />
    </View>
  )
}
