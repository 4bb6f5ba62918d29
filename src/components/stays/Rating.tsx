import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Star_Filled_Corner0_Rounded as Star} from '@/components/icons/Star'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** One star and the number, where guests have rated a place. */
export function Rating({value}: {value: number}) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  if (!value) return null
  const number = i18n.number(value, {maximumFractionDigits: 1})
  return (
    <View accessible accessibilityLabel={t`${number} of 5`} style={[row, a.align_center, {gap: 3}]}>
      <Star width={13} fill={atoms.text.color} />
      <Text style={[a.text_sm, a.font_semi_bold, a.tabular, a.leading_snug]}>{number}</Text>
    </View>
  )
}
