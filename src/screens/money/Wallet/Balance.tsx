/*
 * Draws one balance: icon, label, figure, an optional worth, and a button beside or below them. It
 * holds no state and does nothing itself; the caller gives the texts and what a press does. The
 * text side is one element for screen readers, apart from the button, so the balance is read in
 * one go.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import type {IconComponent} from '@/components/icons/template'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {Icon} from '@/components/studio-kit/Icon'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  icon: IconComponent
  label: string
  /**
   * A plain count, not money: it is written without a currency.
   */
  amount: number
  /** What the amount is worth. */
  worth?: string
  action: string
  hint: string
  /**
   * Gives the button the primary colour, to set the main action apart from its neighbour.
   */
  isStrong?: boolean
  /**
   * Sits on the group of texts, not on the button.
   */
  testID: string
  onPress: () => void
}

/** How much somebody has of something, and what to do with it. */
export function Balance({
  icon,
  label,
  amount,
  worth,
  action,
  hint,
  isStrong = false,
  testID,
  onPress,
}: Props) {
  const {i18n} = useLingui()
  const named = useNamed()
  const {text_contrast_medium} = useTheme().atoms
  // The text group grows to push the button to the far side, and the row wraps when both do not
  // fit. Its width limit of 100% gives a long figure an edge, at which it shrinks down to 0.6 of
  // its size.
  const reading = useReading()
  // Grouped as the language has it: 12500 reads "12,500" in English.
  const shown = i18n.number(amount)
  return (
    // With large letters the button goes below: a balance is never cut.
    <View style={[reading.row, a.flex_wrap, a.align_center, a.gap_md, a.px_lg, a.py_lg]}>
      <View
        accessible
        accessibilityLabel={reading.listed([named(label, shown), worth])}
        testID={testID}
        style={[a.flex_grow, a.gap_2xs, reading.alignStart, {maxWidth: '100%'}]}
      >
        <View style={[reading.row, a.align_center, a.gap_xs]}>
          <Icon icon={icon} size="sm" muted />
          <Text numberOfLines={1} style={[a.text_sm, a.font_medium, text_contrast_medium]}>
            {label}
          </Text>
        </View>
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.6}
          style={[a.text_4xl, a.font_bold, a.tabular]}
        >
          {shown}
        </Text>
        {!!worth && <Text style={[a.text_sm, a.tabular, text_contrast_medium]}>{worth}</Text>}
      </View>
      <Button
        label={action}
        accessibilityHint={hint}
        color={isStrong ? 'primary' : 'secondary'}
        size="small"
        onPress={onPress}
      >
        <ButtonText>{action}</ButtonText>
      </Button>
    </View>
  )
}
