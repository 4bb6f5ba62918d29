/*
 * Draws flat boxes in the sizes of an avatar, a title with its byline and a description. The text
 * ones share one bar that takes its colour from the theme, so a change to it reaches them all.
 */
import {type DimensionValue, View} from 'react-native'
import {atoms as a, useTheme} from '@/components/theme'

const Bar = ({width, height}: {width: DimensionValue; height: number}) => (
  <View style={[a.rounded_xs, useTheme().atoms.bg_contrast_25, {width, height}]} />
)

/**
 * The corner radius stays 8 at whatever size is asked for.
 */
export const AvatarPlaceholder = ({size = 40}: {size?: number}) => (
  <View style={[useTheme().atoms.bg_contrast_25, {width: size, height: size, borderRadius: 8}]} />
)

export const TitleAndBylinePlaceholder = ({creator = false}: {creator?: boolean}) => (
  <View style={[a.flex_1, a.gap_xs]}>
    <Bar width="60%" height={14} />
    {creator && <Bar width="40%" height={10} />}
  </View>
)

export const DescriptionPlaceholder = () => (
  <View style={a.gap_xs}>
    <Bar width="100%" height={12} />
    <Bar width="100%" height={12} />
    <Bar width={100} height={12} />
  </View>
)
