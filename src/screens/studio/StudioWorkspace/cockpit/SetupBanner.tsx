/*
 * Draws a tinted banner that is one large button, with a label, an optional second line and a
 * chevron that follows the reading direction. It holds no state, and what a press does is up to
 * the caller.
 */
import {Pressable, StyleSheet, View} from 'react-native'
import {ChevronLeft_Stroke2_Corner0_Rounded as Left} from '@/components/icons/ChevronLeft'
import {ChevronRight_Stroke2_Corner0_Rounded as Right} from '@/components/icons/ChevronRight'
import {readingOf} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  label: string
  /**
   * Seen on the banner only: the accessibility label of the button is the main label alone.
   */
  sublabel?: string
  onPress: () => void
  isRTL?: boolean
}

/** Asks the owner to finish setting the shop up. */
export function SetupBanner({label, sublabel, onPress, isRTL = false}: Props) {
  const {row, textStart, either} = readingOf(isRTL)
  const {atoms, palette} = useTheme()
  const Chevron = either(Right, Left)
  // This must be a hex colour of six digits, because two more are appended as its opacity. The
  // border gets 3A, which is 58 of 255 or about 23 percent; the background gets 12, about 7
  // percent, and 22, about 13 percent, while pressed.
  const blue = palette.primary_500
  return (
    <Pressable
      testID="setupBanner"
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({pressed}) => [
        row,
        styles.banner,
        {borderColor: `${blue}3A`, backgroundColor: blue + (pressed ? '22' : '12')},
      ]}
    >
      <View style={a.flex_1}>
        <Text style={[a.text_sm, a.font_bold, textStart, {color: palette.primary_600}]}>
          {label}
        </Text>
        {!!sublabel && (
          <Text style={[a.text_xs, textStart, atoms.text_contrast_medium]}>{sublabel}</Text>
        )}
      </View>
      <Chevron width={16} fill={blue} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  banner: {
    alignItems: 'center',
    gap: 8,
    marginHorizontal: 16,
    marginTop: 8,
    marginBottom: 8,
    paddingHorizontal: 14,
    paddingVertical: 12,
    borderRadius: 14,
    borderWidth: 1,
  },
})
