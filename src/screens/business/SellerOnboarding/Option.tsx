/*
 * Draws one answer as a card that can be pressed and that assistive technology meets as a radio
 * button. It holds no selection itself: the parent says through isSelected which card is chosen
 * and changes that in onPress. A card that is already selected still reports a press, so the
 * parent must cope with the same answer twice.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useHaptics} from '@/state/preferences/useHaptics'

interface Props {
  title: string
  /**
   * Shown under the title and also given as the accessibility hint, so it has to work as plain
   * text.
   */
  subtext: string
  /**
   * Adds a badge beside the title and does not select the card.
   */
  recommended?: boolean
  /**
   * Changes the colour of the border but not its width, which stays at 1.5, so the cards do not
   * shift when the choice moves.
   */
  isSelected: boolean
  onPress: () => void
  testID?: string
}

/** One answer of several. */
export function Option({title, subtext, recommended, isSelected, onPress, testID}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row, textStart} = useReading()
  const haptic = useHaptics()
  return (
    <Pressable
      testID={testID}
      role="radio"
      accessibilityLabel={title}
      accessibilityHint={subtext}
      aria-selected={isSelected}
      aria-checked={isSelected}
      onPress={() => {
        // The haptic comes first, so the work done in onPress does not delay it.
        haptic('Light')
        onPress()
      }}
      style={({pressed}) => [
        a.px_lg,
        a.py_md,
        a.gap_2xs,
        {borderWidth: 1.5, borderRadius: 18, borderCurve: 'continuous'},
        {borderColor: isSelected ? atoms.text.color : atoms.border_contrast_low.borderColor},
        pressed && atoms.bg_contrast_25,
      ]}
    >
      <View style={[row, a.align_center, a.gap_sm]}>
        <Text style={[a.flex_shrink, a.font_bold, textStart, {fontSize: 15}]}>{title}</Text>
        {recommended && (
          <View style={[a.px_sm, a.rounded_full, {paddingVertical: 2}, atoms.bg_contrast_50]}>
            <Text style={[a.text_2xs, a.font_semi_bold, {textTransform: 'uppercase'}]}>
              {t`Recommended`}
            </Text>
          </View>
        )}
      </View>
      <Text style={[a.text_sm, a.leading_snug, textStart, atoms.text_contrast_medium]}>
        {subtext}
      </Text>
    </Pressable>
  )
}
