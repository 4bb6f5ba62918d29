import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {SHEET, useSheetInk} from '@/components/MirvakSheet'
import {QuantityStepper} from '@/components/orders/checkout/QuantityStepper'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'

interface Props {
  label: string
  value: number
  most: number
  onChange: (value: number) => void
}

/** How many there are of something. */
export function CountRow({label, ...stepper}: Props) {
  const {ink, button} = useSheetInk()
  const {row} = useReading()
  return (
    <View style={[row, styles.count]}>
      <Text style={[a.flex_1, a.text_md, {color: ink}]}>{label}</Text>
      <QuantityStepper label={label} ground={button} {...stepper} />
    </View>
  )
}

const styles = StyleSheet.create({
  count: {
    minHeight: 48,
    paddingHorizontal: SHEET.SIDE,
    paddingVertical: 6,
    alignItems: 'center',
    gap: 12,
  },
})
