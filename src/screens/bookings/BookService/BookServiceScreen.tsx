import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {CalendarDays_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/CalendarDays'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import * as Layout from '@/components/Layout'
import {AskForMoney} from '@/components/money/AskForMoney'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {NotShown} from '@/components/trade/NotShown'
import {isMissing} from '@/lib/api/mirvak/missing'
import type {Service} from '@/lib/bookings/api/services/record'
import {paidTimeWords} from '@/lib/money/payment-words'
import {usePaidHold} from '@/state/bookings/paid-holds'
import {useServiceQuery} from '@/state/bookings/queries/services/services'
import {useShutOut} from '@/state/people/useShutOut'
import {useSession} from '@/state/session'
import {useMinimalShell} from '@/state/shell/minimal-mode'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {BookForm} from './BookForm'

/** Where somebody picks a time of a service and books it, or asks what a job would cost. */
export function BookServiceScreen({route: {params}}: ScreenProps<'BookService'>) {
  const {t} = useLingui()
  useMinimalShell()
  const {data, error: failure, refetch} = useServiceQuery(params.serviceId)
  // Signing in empties the caches, and what was written must outlive that.
  const [kept, keep] = useState<Service>()
  if (data && data !== kept) keep(data)
  const shutOut = useShutOut(data?.sellerDid)
  const error = shutOut ?? failure
  const service = shutOut ? undefined : (data ?? (isMissing(error) ? undefined : kept))
  const form = useFormKey()
  return (
    <Layout.Screen testID="bookServiceScreen">
      <Layout.ViewHeader title={t({message: 'Book', context: 'To reserve a time'})} />
      {service ? (
        <BookForm key={form} service={service} date={params.date} />
      ) : error ? (
        <NotShown
          error={error}
          gone={{
            icon: Calendar,
            title: t`This can’t be booked any more`,
            message: t`The seller has removed it.`,
            children: <PaidInVain serviceId={params.serviceId} />,
          }}
          sentence={t`This service could not be loaded.`}
          onRetry={refetch}
        />
      ) : (
        <Skeleton />
      )}
    </Layout.Screen>
  )
}

/** The time was paid for before its service went. */
function PaidInVain({serviceId}: {serviceId: string}) {
  const {t} = useLingui()
  const hold = usePaidHold({serviceId})
  if (!hold?.isRefused) return null
  return (
    <View style={[a.gap_md, a.pt_lg]}>
      <Text style={[a.text_md, a.leading_snug, a.text_center]}>{t(paidTimeWords(hold))}</Text>
      <AskForMoney holdId={hold.holdId} title={t`Booking`} />
    </View>
  )
}

/** Whoever signs in finds what they wrote as guests; nobody finds what another account wrote. */
function useFormKey() {
  const did = useSession().currentAccount?.did
  const [{owner, forms}, setOwner] = useState({owner: did, forms: 0})
  if (did && did !== owner) setOwner({owner: did, forms: owner ? forms + 1 : forms})
  return forms
}

/** Has the measures of the form that comes. */
function Skeleton() {
  const {row, alignStart} = useReading()
  return (
    <View aria-hidden importantForAccessibility="no-hide-descendants" style={[a.p_lg, a.gap_2xl]}>
      <View style={[row, a.gap_md, a.align_center]}>
        <LoadingPlaceholder width={84} height={84} style={{borderRadius: RADIUS.thumb}} />
        <View style={[a.flex_1, a.gap_sm, alignStart]}>
          <LoadingPlaceholder width="80%" height={18} />
          <LoadingPlaceholder width="35%" height={16} />
          <LoadingPlaceholder width="55%" height={14} />
        </View>
      </View>
      <LoadingPlaceholder width="100%" height={300} style={{borderRadius: RADIUS.surface}} />
    </View>
  )
}
