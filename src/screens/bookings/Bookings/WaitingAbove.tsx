import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {View} from 'react-native'
import {OpenQuote_Stroke2_Corner0_Rounded as Quote} from '@/components/icons/OpenQuote'
import {useReading} from '@/components/kit/reading'
import {ToldCount} from '@/components/studio-kit/Count'
import {Row} from '@/components/studio-kit/Row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useBookingActionCountsQuery} from '@/state/bookings/queries/bookings'
import {useQuoteRequestsQuery} from '@/state/quotes/queries/quotes'

/** What the owner should know before they read the list. */
export const WaitingAbove = () => (
  <View style={a.px_lg}>
    <Counts />
    <Quotes />
  </View>
)

function Counts() {
  const {t} = useLingui()
  const {textStart} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  const {data} = useBookingActionCountsQuery()
  if (!data) return null
  const {pendingConfirmation, confirmedToday, recentCancellations, recentNoShows} = data
  const told = [
    pendingConfirmation > 0 && t`${plural(pendingConfirmation, {other: '# to confirm'})}`,
    confirmedToday > 0 && t`${plural(confirmedToday, {other: '# today'})}`,
    recentCancellations > 0 && t`${plural(recentCancellations, {other: '# cancelled this week'})}`,
    recentNoShows > 0 && t`${plural(recentNoShows, {other: '# did not come this week'})}`,
  ].filter(Boolean)
  if (!told.length) return null
  return (
    <Text
      testID="bookingCounts"
      style={[a.text_sm, a.leading_snug, a.py_xs, a.tabular, textStart, text_contrast_medium]}
    >
      {told.join(' · ')}
    </Text>
  )
}

function Quotes() {
  const {t} = useLingui()
  const navigation = useNavigation()
  const {data} = useQuoteRequestsQuery({role: 'seller'})
  if (!data?.length) return null
  const waiting = data.filter(({status}) => status === 'requested').length
  return (
    <Row
      icon={Quote}
      title={t`Asked for a price`}
      trailing={<ToldCount count={waiting} />}
      chevron
      accessibilityLabel={
        waiting > 0
          ? t`${plural(waiting, {one: 'Asked for a price, # waiting', other: 'Asked for a price, # waiting'})}`
          : t`Asked for a price`
      }
      onPress={() => navigation.navigate('SellerQuotes')}
    />
  )
}
