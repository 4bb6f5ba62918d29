import type {I18n} from '@lingui/core'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Star_Filled_Corner0_Rounded as Star} from '@/components/icons/Star'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

const numberOf = (i18n: I18n, value: number) => i18n.number(value, {maximumFractionDigits: 1})

/** The same for a label; nothing where nobody has rated. */
export function useRatingWords(value: number): string {
  const {t, i18n} = useLingui()
  const number = numberOf(i18n, value)
  return value ? t`${number} of 5` : ''
}

/** One star and the number, where guests have rated a place. */
export function Rating({value}: {value: number}) {
  const {i18n} = useLingui()
  const words = useRatingWords(value)
  const {atoms} = useTheme()
  const {row} = useReading()
  if (!value) return null
  return (
    <View accessible accessibilityLabel={words} style={[row, a.align_center, {gap: 3}]}>
      <Star width={13} fill={atoms.text.color} />
      <Text style={[a.text_sm, a.font_semi_bold, a.tabular, a.leading_snug]}>
        {numberOf(i18n, value)}
      </Text>
    </View>
  )
}
