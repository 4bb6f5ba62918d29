import {useState} from 'react'
import {View} from 'react-native'
import {ActionCalendar} from '@/components/actions/pickers/ActionCalendar'
import {MonthGrid} from '@/components/bookings/pick-time/MonthGrid'
import {QuotePhotoPicker} from '@/components/quotes/QuotePhotoPicker'
import {atoms as a} from '@/components/theme'
import {pickDay, type Span} from '@/lib/bookings/month'
import {shiftKey} from '@/lib/days'
import type {DraftPhoto} from '@/lib/quotes/drafts'
import {useCurrentDay} from '@/state/device/tick'
import {Sample} from './pieces'

/** What one picks to book: nights, and photos for a price. */
export function Days() {
  const today = useCurrentDay()
  const month = `${today.slice(0, 8)}01`
  const [span, setSpan] = useState<Span>({from: shiftKey(month, 8), to: shiftKey(month, 15)})
  const [nights, setNights] = useState<Span>({})
  const [photos, setPhotos] = useState<DraftPhoto[]>([])
  const isFull = (day: string) => day === shiftKey(month, 19) || day === shiftKey(month, 20)
  return (
    <View style={a.gap_lg}>
      <Sample label="Nights; the 20th and 21st are full">
        <MonthGrid
          month={month}
          {...span}
          isClosed={day => day < shiftKey(month, 3)}
          isFull={isFull}
          onPick={day => setSpan(pickDay(span, day, {unit: 'night', mostDays: 30, isFull}))}
        />
      </Sample>
      <Sample label="Nights of a year">
        <ActionCalendar {...nights} onPick={(from, to) => setNights({from, to})} />
      </Sample>
      <Sample label="Photos for a price">
        <QuotePhotoPicker drafts={photos} onChange={setPhotos} />
      </Sample>
    </View>
  )
}
