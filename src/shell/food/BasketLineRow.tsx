import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge} from '@/components/theme'
import {type CheckedLine, priceOf} from '@/lib/food/basket'
import {useMoney} from './money'
import {Stepper} from './Stepper'

interface Props {
  line: CheckedLine
  onChange: (qty: number) => void
}

export function BasketLineRow({line, onChange}: Props) {
  const {t} = useLingui()
  const {ink, muted, tone} = useSheetTones()
  const {row, inLine} = useReading()
  const isLarge = useIsTextLarge()
  const money = useMoney()
  const {title, detail, note, qty, currency, was, unit, isGone} = line
  const more = inLine(detail, note)
  const before = money(was ?? 0, currency)
  const now = money(unit, currency)
  return (
    <View testID="hubEatLine" style={[styles.line, row]}>
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text
          emoji
          numberOfLines={isLarge ? 3 : 1}
          style={[a.text_md, a.font_semi_bold, {color: ink}]}
        >
          {title}
        </Text>
        {!!(detail || note) && (
          <Text emoji numberOfLines={2} style={[a.text_sm, a.leading_snug, {color: muted}]}>
            {more}
          </Text>
        )}
        {isGone ? (
          <Text style={[a.text_sm, a.font_semi_bold, {color: tone('negative')}]}>
            {t`Sold out. Remove it to continue.`}
          </Text>
        ) : (
          <Text style={[a.text_md, a.tabular, {color: ink}]}>{money(priceOf(line), currency)}</Text>
        )}
        {was !== undefined && !isGone && (
          <Text style={[a.text_sm, a.leading_snug, {color: tone('warning')}]}>
            {t`One now costs ${now}, not ${before}.`}
          </Text>
        )}
      </View>
      <Stepper removes value={qty} name={title} onChange={onChange} />
    </View>
  )
}

const styles = StyleSheet.create({
  line: {minHeight: 64, alignItems: 'center', gap: 12, paddingVertical: 8},
})
