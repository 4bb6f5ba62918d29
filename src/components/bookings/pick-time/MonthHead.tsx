import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {monthOf} from '@/lib/bookings/month'
import {dateFromKey} from '@/lib/days'
import {CalendarNavButton} from './CalendarNavButton'

interface Props {
  month: string
  /** The days between which there is something to pick. */
  first: string
  last: string
  faded?: number
  onChange: (month: string) => void
}

/** The name of a month between the ways to its neighbours. */
export function MonthHead({month, first, last, faded, onChange}: Props) {
  const {i18n} = useLingui()
  const row = useRow()
  return (
    <View style={[row, a.align_center, a.justify_between, a.pb_sm]}>
      <CalendarNavButton
        to="previous"
        disabled={monthOf(month) <= monthOf(first)}
        faded={faded}
        onPress={() => onChange(monthOf(month, -1))}
      />
      <Text accessibilityLiveRegion="polite" style={[a.text_md, a.font_semi_bold]}>
        {i18n.date(dateFromKey(month), {month: 'long', year: 'numeric'})}
      </Text>
      <CalendarNavButton
        to="next"
        disabled={monthOf(month) >= monthOf(last)}
        faded={faded}
        onPress={() => onChange(monthOf(month, 1))}
      />
    </View>
  )
}
