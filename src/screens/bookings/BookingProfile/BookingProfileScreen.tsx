import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Calendar_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/Calendar'
import {SectionTitle} from '@/components/kit/SectionTitle'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {Empty} from '@/components/notes/Empty'
import {atoms as a} from '@/components/theme'
import {isNobody, type SellerProfile} from '@/lib/bookings/seller-profile'
import {useBookingProfileQuery} from '@/state/bookings/queries/services/seller'
import {useSellerPublicServicesQuery} from '@/state/bookings/queries/services/services'
import {useMinimalShell} from '@/state/shell/minimal-mode'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {HeaderCard} from './HeaderCard'
import {ServiceRow} from './ServiceRow'
import {HeaderCardSkeleton, ServiceListSkeleton} from './skeletons'

const COLUMN = {width: '100%', maxWidth: 720, alignSelf: 'center', paddingHorizontal: 16} as const

/** All that a seller can be booked for. */
export function BookingProfileScreen({route: {params}}: ScreenProps<'BookingProfile'>) {
  const {t} = useLingui()
  useMinimalShell()
  const {data: profile, error, refetch} = useBookingProfileQuery(params.name)
  return (
    <Layout.Screen testID="bookingProfileScreen">
      <Layout.ViewHeader title={t({message: 'Book', context: 'To reserve a time'})} />
      {!profile && error ? (
        isNobody(error) ? (
          <Empty icon={Calendar} sentence={t`Nobody with this name can be booked.`} page />
        ) : (
          <LoadError
            variant="page"
            sentence={t`This page could not be loaded`}
            onRetry={() => void refetch()}
          />
        )
      ) : (
        <Layout.Content style={a.flex_1}>
          <View style={[COLUMN, a.gap_2xl, a.pt_sm]}>
            {profile ? (
              <>
                <HeaderCard profile={profile} />
                <Services seller={profile} />
              </>
            ) : (
              <>
                <HeaderCardSkeleton />
                <ServiceListSkeleton />
              </>
            )}
          </View>
        </Layout.Content>
      )}
    </Layout.Screen>
  )
}

function Services({seller: {did}}: {seller: SellerProfile}) {
  const {t} = useLingui()
  const {data, isError, refetch} = useSellerPublicServicesQuery({sellerDid: did})
  if (!data) {
    return isError ? (
      <View style={{marginHorizontal: -16}}>
        <LoadError
          variant="row"
          sentence={t`What can be booked could not be loaded.`}
          onRetry={() => void refetch()}
        />
      </View>
    ) : (
      <ServiceListSkeleton />
    )
  }
  if (!data.services.length) {
    return <Empty icon={Calendar} sentence={t`There is nothing to book here yet.`} />
  }
  return (
    <View style={a.gap_xs}>
      <SectionTitle>{t`Services`}</SectionTitle>
      {data.services.map(service => (
        <ServiceRow key={service.id} service={service} />
      ))}
    </View>
  )
}
