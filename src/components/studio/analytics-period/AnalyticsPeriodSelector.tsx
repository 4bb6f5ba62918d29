import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import {useRoomsBarEnabled} from '@/state/shell/rooms/chrome'
import {type Period, setAnalyticsPeriod, useSharedPeriod} from '@/state/studio/period'
import {FilterPills} from './FilterPills'
import {PeriodSeat} from './PeriodSeat'

/** How far back the figures look. */
export function AnalyticsPeriodSelector() {
  const {t} = useLingui()
  const {selfStart} = useReading()
  const period = useSharedPeriod()
  const isInBar = useRoomsBarEnabled()
  const options: {key: Period; label: string}[] = [
    {key: '7d', label: t`7 days`},
    {key: '30d', label: t`30 days`},
    {key: '90d', label: t`90 days`},
  ]
  if (isInBar) {
    return (
      <View style={[selfStart, a.px_lg, a.py_xs]}>
        <PeriodSeat period={period} options={options} />
      </View>
    )
  }
  return (
    <View style={a.py_sm}>
      <FilterPills
        size="sm"
        accessibilityLabel={t`Period of the figures`}
        options={options}
        activeKey={period}
        onChange={setAnalyticsPeriod}
      />
    </View>
  )
}
