/*
 * Shows the buyer's bookings and quotes in each state that a list can be in. The pills set one
 * shared state, and queryOf turns it into a query-shaped object for both panes, so they change
 * together and nothing is fetched. Dates are counted from the present moment, which keeps upcoming
 * bookings upcoming whenever the screen is opened.
 */
import {useState} from 'react'
import {View} from 'react-native'
import {DAY} from '@/base/time'
import {Pill} from '@/components/studio-kit/pills'
import {atoms as a} from '@/components/theme'
import type {MyBooking} from '@/lib/bookings/bookings'
import type {MyQuote} from '@/lib/quotes/quotes'
import {BookingsPane} from '@/screens/orders/Purchases/BookingsPane'
import {QuotesPane} from '@/screens/orders/Purchases/QuotesPane'
import type {ListQuery} from '@/state/bookings/queries/buyer'
import {Line, useSay} from './pieces'

/**
 * The source of both the type and the pills: a name added here gets its pill at once, but queryOf
 * must also learn what it means.
 */
const STATES = ['full', 'empty', 'failed', 'loading'] as const
type State = (typeof STATES)[number]

/**
 * Failed and loading both leave data undefined and differ only in their flags, while empty is a
 * list of length zero. The comma in <Row,> keeps the parser from taking the type parameter for a
 * JSX tag.
 */
const queryOf = <Row,>(state: State, rows: Row[]): ListQuery<Row> => ({
  data: state === 'full' ? rows : state === 'empty' ? [] : undefined,
  isLoading: state === 'loading',
  isError: state === 'failed',
  error: null,
  refetch: async () => {},
})

/**
 * Takes fractions and negatives: 0.1 is 2 hours 24 minutes from now, and -1 is this time
 * yesterday.
 */
const inDays = (days: number) => new Date(Date.now() + days * DAY).toISOString()

/** The buyer's bookings and quotes. */
export function Booked() {
  const say = useSay()
  const [state, setState] = useState<State>('full')
  const wheel = say('An afternoon at the wheel', 'ظهيرة على عجلة الفخار')
  // Status follows the sign of days: 3 gives a confirmed booking, -40 a completed one. Either ends
  // a tenth of a day after it starts.
  const booked = (id: string, days: number, serviceTitle: string): MyBooking => ({
    id,
    serviceTitle,
    sellerDid: '',
    startsAt: inDays(days),
    endsAt: inDays(days + 0.1),
    bookingUnit: null,
    dateFrom: null,
    dateTo: null,
    status: days < 0 ? 'completed' : 'confirmed',
  })
  const bookings = [
    booked('1', 3, wheel),
    booked('2', 20, say('Dar Naji', 'دار ناجي')),
    booked('3', -40, wheel),
  ]
  const seller = {sellerDisplayName: say('Youssef B.', 'يوسف ب.')}
  // The optional fields thin out on purpose of display: the second has no service title, and the
  // third has no seller either. 125000 cents stand for 1250 MAD.
  const quotes: MyQuote[] = [
    {id: '1', status: 'requested', createdAt: inDays(-1), serviceTitle: wheel, ...seller},
    {
      id: '2',
      status: 'quoted',
      createdAt: inDays(-2),
      quote: {amountCents: 125000, currency: 'MAD'},
      ...seller,
    },
    {id: '3', status: 'declined', createdAt: inDays(-9)},
  ]
  return (
    <View style={a.gap_lg}>
      <Line>
        {STATES.map(one => (
          <Pill key={one} label={one} selected={one === state} onPress={() => setState(one)} />
        ))}
      </Line>
      <BookingsPane query={queryOf(state, bookings)} />
      <QuotesPane query={queryOf(state, quotes)} />
    </View>
  )
}
