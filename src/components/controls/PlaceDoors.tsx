import type {ReactNode} from 'react'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {PressableScale} from '@/components/Link/Press'
import {Icon, type KitIcon} from '@/components/studio-kit/Icon'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'

interface PlaceDoor {
  testID: string
  icon: KitIcon
  label: string
  /** What a screen reader says in place of the label. */
  name?: string
  /** Where the door leads, for a screen reader. */
  hint?: string
  /** In the upper corner: how many things wait there. */
  count?: ReactNode
  onPress: () => void
}

/** The ways to neighbouring pages: up to four tiles in one row, and two by two where letters are large. */
export function PlaceDoors({doors}: {doors: readonly PlaceDoor[]}) {
  const {atoms} = useTheme()
  const {row, atEnd} = useReading()
  const isLarge = useIsTextLarge()
  return (
    <View style={[row, isLarge && a.flex_wrap, a.gap_sm, a.px_lg]}>
      {doors.map(({testID, icon, label, name = label, hint = '', count, onPress}) => (
        <PressableScale
          key={testID}
          testID={testID}
          accessibilityRole="button"
          accessibilityLabel={name}
          accessibilityHint={hint}
          onPress={onPress}
          style={[
            a.flex_1,
            a.align_center,
            a.justify_center,
            a.gap_xs,
            a.curve_continuous,
            a.px_2xs,
            a.py_md,
            atoms.bg_contrast_25,
            {borderRadius: RADIUS.surface},
            isLarge && {flexBasis: '40%'},
          ]}
        >
          <Icon icon={icon} size="lg" />
          <Text
            numberOfLines={1}
            adjustsFontSizeToFit
            minimumFontScale={0.8}
            style={[a.text_xs, a.font_medium]}
          >
            {label}
          </Text>
          {count && <View style={[a.absolute, {top: 8}, atEnd(8)]}>{count}</View>}
        </PressableScale>
      ))}
    </View>
  )
}
