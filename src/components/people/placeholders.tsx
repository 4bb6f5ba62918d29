/*
 * Grey shapes that hold the place of parts of a profile while it loads. All are built from Bar,
 * which supplies the colour, while each shape sets its own size and corners.
 */
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {atoms as a, useTheme} from '@/components/theme'

/**
 * The caller's style comes after the fill and can override it.
 */
function Bar({style}: {style: StyleProp<ViewStyle>}) {
  return <View style={[useTheme().atoms.bg_contrast_25, style]} />
}

export const AvatarPlaceholder = ({size = 40}: {size?: number}) => (
  <Bar style={[a.rounded_full, {width: size, height: size}]} />
)

export const NameAndHandlePlaceholder = () => (
  <View style={[a.flex_1, a.gap_xs]}>
    <NamePlaceholder />
    <Bar style={[a.rounded_xs, {width: '40%', height: 10}]} />
  </View>
)

/**
 * The passed style is applied last, so a caller can change the width or height.
 */
export const NamePlaceholder = ({style}: {style?: StyleProp<ViewStyle>}) => (
  <Bar style={[a.rounded_xs, {width: '60%', height: 14}, style]} />
)

/**
 * The last line is shorter, like the end of a paragraph: 3 lines give 100%, 100% and 60%, and a
 * single line is 60%.
 */
export const DescriptionPlaceholder = ({numberOfLines = 3}: {numberOfLines?: number}) => (
  <View style={{gap: 6}}>
    {Array.from({length: numberOfLines}, (_, line) => (
      <Bar
        key={line}
        style={[a.rounded_xs, {width: line === numberOfLines - 1 ? '60%' : '100%', height: 12}]}
      />
    ))}
  </View>
)

export const FollowButtonPlaceholder = ({style}: {style?: StyleProp<ViewStyle>}) => (
  <Bar style={[a.rounded_sm, a.w_full, {height: 33}, style]} />
)
