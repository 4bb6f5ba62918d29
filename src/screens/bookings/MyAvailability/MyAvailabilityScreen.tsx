import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {CalendarClock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/CalendarClock'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {Empty} from '@/components/notes/Empty'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a, useTheme} from '@/components/theme'
import type {StaffStoreServices} from '@/lib/bookings/api/services/storefront'
import {hoursFirstAt} from '@/state/bookings/hours/workplaces'
import {usePublicStaffServicesQuery} from '@/state/bookings/queries/services/services'
import {useMyStaffMembershipsQuery} from '@/state/bookings/queries/staff'
import {useSession} from '@/state/session'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {StoreAvailabilityCard} from './StoreAvailabilityCard'

const firstAt = (did?: string) => (one: StaffStoreServices, other: StaffStoreServices) =>
  Number(other.storeDid === did) - Number(one.storeDid === did)

/** Where somebody works, and when they can be booked there. */
export function MyAvailabilityScreen() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {currentAccount} = useSession()
  const bottom = useBottomBarOffset(24)
  const {data, isError, isFetching, refetch} = usePublicStaffServicesQuery({
    staffDid: currentAccount?.did,
  })
  const first = hoursFirstAt.useValue()
  const {data: memberships} = useMyStaffMembershipsQuery()
  const isOnTeam = memberships?.some(({isActive, acceptedAt}) => isActive && acceptedAt)
  const relationIn = (did: string) => memberships?.find(({storeDid}) => storeDid === did)?.role
  return (
    <StudioScreen testID="myAvailabilityScreen">
      <Layout.ViewHeader title={t`Your hours`} />
      <Layout.KeyboardAwareContent
        contentContainerStyle={[a.px_lg, a.pt_lg, a.gap_3xl, {paddingBottom: bottom}]}
      >
        {data ? (
          data.stores.toSorted(firstAt(first)).map((store, index) => (
            <View
              key={store.resourceId}
              style={index > 0 && [a.border_t, a.pt_3xl, atoms.border_contrast_low]}
            >
              <StoreAvailabilityCard
                store={store}
                relation={relationIn(store.storeDid)}
                isOwn={store.storeDid === currentAccount?.did}
              />
            </View>
          ))
        ) : isError && !isFetching ? (
          <LoadError
            variant="page"
            sentence={t`Your shops could not be loaded`}
            onRetry={() => void refetch()}
          />
        ) : (
          <Loading rows={6} subtitle />
        )}
        {data?.stores.length === 0 && (
          <Empty
            icon={Clock}
            sentence={
              isOnTeam
                ? t`Nobody can book you by name yet. Once they can, you set your hours here.`
                : t`When a shop puts you on its team, you say here when you can work.`
            }
            page
          />
        )}
      </Layout.KeyboardAwareContent>
    </StudioScreen>
  )
}
