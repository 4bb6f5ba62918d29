import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {writeToSupport} from '@/components/money/write-to-support'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a} from '@/components/theme'
import type {Booking} from '@/lib/bookings/api/record'
import {keptOfCardCents} from '@/lib/bookings/due'
import {SUPPORT_EMAIL} from '@/lib/links/hosts'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** For whoever has paid by card, and can't cancel any more. */
export function SomethingWrong({booking, title}: {booking: Booking; title: string}) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const handle = useSession().currentAccount?.handle ?? ''
  const {id, orderId} = booking
  if (keptOfCardCents(booking) <= 0 || !(orderId || SUPPORT_EMAIL)) return null
  const write = () =>
    writeToSupport({
      subject: t`Something is wrong with my booking`,
      body: t`Hello, I am ${handle}. Something is wrong with my booking of “${title}” (${id}).`,
    })
  return (
    <View style={a.px_lg}>
      <Surface>
        <Row
          testID="askDispute"
          icon={Warning}
          title={t`Something is wrong`}
          chevron
          onPress={() => (orderId ? navigation.navigate('Dispute', {orderId}) : void write())}
        />
      </Surface>
    </View>
  )
}
