import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Bar} from '@/components/studio/charts/Bar'
import {dayLabel} from '@/components/studio/charts/day-label'
import {moneyText} from '@/components/studio-kit/Money'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {AttributionDay} from '@/lib/studio/api/analytics-reports'
import {sourceColor} from '../sources'
import {shareOfDay} from './figures'

interface Props {
  day: AttributionDay
  /** What came in on the best day of the period. */
  best: number
  currency: string
}

/** What came in on one day, and which part of it by which way. */
export function DayRow({day, best, currency}: Props) {
  const {t, i18n} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {listed, row, inLine} = useReading()
  const {date, revenue = 0, orders = 0} = day
  const taken = moneyText(revenue, currency, i18n.locale).shown
  const ordered = t`${plural(orders, {one: '# order', other: '# orders'})}`
  return (
    <View
      accessible
      accessibilityLabel={listed([dayLabel(date, i18n), taken, ordered])}
      style={[a.px_xl, a.py_sm, a.gap_xs]}
    >
      <View style={[row, a.justify_between, a.gap_sm]}>
        <Text style={[a.text_sm, a.font_medium]}>{dayLabel(date, i18n)}</Text>
        <Text style={[a.text_sm, a.tabular, text_contrast_medium]}>{inLine(taken, ordered)}</Text>
      </View>
      <Bar
        height={6}
        parts={shareOfDay(day, best).map(({source, share}) => ({
          share,
          color: sourceColor(source),
        }))}
      />
    </View>
  )
}
