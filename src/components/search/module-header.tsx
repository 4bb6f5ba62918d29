/** What the head of a part of a page to look around in is made of. */
import type {ReactNode} from 'react'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {type IconComponent, type IconSize, sizes} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {Text, type Props as TextProps} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useAnalytics} from '@/state/analytics/analytics'

interface ContainerProps {
  style?: StyleProp<ViewStyle>
  children: ReactNode
  bottomBorder?: boolean
}

export function Container({style, children, bottomBorder = false}: ContainerProps) {
  const {atoms} = useTheme()
  return (
    <View
      style={[
        ...[useReading().row, a.align_center, a.px_lg, a.pt_xl, a.pb_md, a.gap_sm, atoms.bg],
        bottomBorder && [atoms.border_contrast_low, {borderBottomWidth: StyleSheet.hairlineWidth}],
        style,
      ]}
    >
      {children}
    </View>
  )
}

export function Icon({icon: Glyph, size = 'lg'}: {icon: IconComponent; size?: IconSize}) {
  const {atoms} = useTheme()
  const edge = typeof size === 'number' ? size : sizes[size]
  return (
    <View style={[{width: edge, height: edge}, useReading().marginStart(-2)]}>
      <Glyph width={edge} fill={atoms.text.color} />
    </View>
  )
}

export const TitleText = ({style, ...rest}: TextProps) => (
  <Text
    emoji
    accessibilityRole="header"
    {...rest}
    style={[a.flex_1, a.text_xl, a.font_semi_bold, style]}
  />
)

export const SubtitleText = ({style, ...rest}: TextProps) => (
  <Text
    {...rest}
    style={[a.flex_1, a.text_sm, a.leading_tight, useTheme().atoms.text_contrast_medium, style]}
  />
)

interface SearchButtonProps {
  label: string
  /** The part of the page, for the metrics. */
  metricsTag: string
  onPress?: () => void
}

export function SearchButton({label, metricsTag, onPress}: SearchButtonProps) {
  const {metric} = useAnalytics()
  const {marginEnd} = useReading()
  return (
    <Button
      label={label}
      size="small"
      variant="ghost"
      color="secondary"
      shape="round"
      style={marginEnd(-4)}
      onPress={() => {
        metric('explore:module:searchButtonPress', {module: metricsTag})
        onPress?.()
      }}
    >
      {({pressed}) => (
        <View style={pressed && {transform: [{scale: 0.92}]}}>
          <ButtonIcon icon={Glass} size="lg" />
        </View>
      )}
    </Button>
  )
}
