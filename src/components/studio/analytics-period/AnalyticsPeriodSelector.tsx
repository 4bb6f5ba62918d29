/*
 * Shows the shared period as one menu button when the rooms' bar is enabled, and as a row of chips
 * otherwise. PeriodSeat stores a choice itself, while the chips are handed the setter here.
 */
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import {setAnalyticsPeriod, useSharedPeriod} from '@/state/studio/period'
import {useRoomsBarEnabled} from '@/state/studio/rooms/chrome'
import {PeriodChips, usePeriods} from './PeriodChips'
import {PeriodSeat} from './PeriodSeat'

/** How far back the figures look. */
export function AnalyticsPeriodSelector() {
  const {selfStart} = useReading()
  const period = useSharedPeriod()
  const isInBar = useRoomsBarEnabled()
  // Called before the branch because hooks must run in the same order on each render.
  const options = usePeriods()
  if (isInBar) {
    return (
      <View style={[selfStart, a.px_lg, a.py_xs]}>
        <PeriodSeat period={period} options={options} />
      </View>
    )
  }
  return (
    <View style={a.py_sm}>
      <PeriodChips period={period} onChange={setAnalyticsPeriod} />
    </View>
  )
}
