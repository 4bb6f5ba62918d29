/*
 * Draws one small button with an icon and the present value of a setting, cut to a single line. It
 * holds no state: the parent supplies the value and decides what a press opens. Several can share
 * a row, where isShort settles which of them gives way when space runs out.
 */
import {Pressable, View} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {MOST_SCALE} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  icon: IconComponent
  /** How it is set now. */
  value: string
  /**
   * Names the setting. It is not drawn, but joined with the value for screen readers, who would
   * otherwise hear an answer without its question.
   */
  hint: string
  disabled: boolean
  /** Carries a dot: nobody has looked at it on this phone. */
  isNew?: boolean
  /** Those beside it make room first. */
  isShort?: boolean
  onPress: () => void
  testID?: string
}

/** Says how the post is set, and opens the choice. */
export function SettingChip({
  icon: Icon,
  value,
  hint,
  disabled,
  isNew,
  isShort = false,
  onPress,
  testID,
}: Props) {
  const named = useNamed()
  const {atoms, palette} = useTheme()
  const reading = useReading()
  // A short chip does not shrink but takes at most 55% of the width, so the others yield first.
  // The hit slop adds 8 above and 8 below the least height of 32, which makes 48 to press on.
  return (
    <Pressable
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={named(hint, value)}
      disabled={disabled}
      hitSlop={{top: 8, bottom: 8}}
      onPress={onPress}
      style={({pressed}) => [
        reading.row,
        a.align_center,
        a.rounded_md,
        {
          flexShrink: isShort ? 0 : 1,
          maxWidth: isShort ? '55%' : undefined,
          gap: 6,
          minHeight: 32,
          paddingHorizontal: 10,
          backgroundColor: pressed ? palette.contrast_100 : palette.contrast_50,
        },
      ]}
    >
      <Icon width={15} fill={atoms.text_contrast_medium.color} />
      <Text
        numberOfLines={1}
        maxFontSizeMultiplier={MOST_SCALE}
        style={[a.flex_shrink, a.text_xs, a.font_semi_bold, atoms.text_contrast_high]}
      >
        {value}
      </Text>
      {isNew && (
        <View
          style={[a.rounded_full, {width: 7, height: 7, backgroundColor: palette.primary_500}]}
        />
      )}
    </Pressable>
  )
}
