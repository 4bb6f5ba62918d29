import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {StoreWeeklyAvailabilityEditor} from '@/components/bookings/hours/editors'
import {StoreExceptionsEditor} from '@/components/bookings/hours/time-off-editors'
import {CalendarClock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/CalendarClock'
import {useKitRTL} from '@/components/kit/direction'
import * as Layout from '@/components/Layout'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a} from '@/components/theme'
import {useWorkplaces} from '@/state/bookings/hours/workplaces'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useActiveStudioStore} from '@/state/studio/rooms/stores'
import {ForAllBusinesses} from './ForAllBusinesses'
import {KitchenGoesOn} from './KitchenGoesOn'
import {ReadOnlyGuard} from './ReadOnlyGuard'
import {Section} from './Section'

/** When a store is open, and when it takes a day off. */
export function HoursScreen() {
  const {t} = useLingui()
  const navigation = useNavigation()
  const isRTL = useKitRTL()
  const {storeDid, isOwn} = useActiveStudioStore()
  const isStaff = useWorkplaces().length > 0
  const bottom = useBottomBarOffset(24)
  return (
    <StudioScreen testID="hoursScreen">
      <Layout.ViewHeader title={t`Hours`} />
      <Layout.KeyboardAwareContent
        contentContainerStyle={[a.px_lg, a.pt_md, a.gap_3xl, {paddingBottom: bottom}]}
      >
        {isOwn && <ForAllBusinesses />}
        <ReadOnlyGuard canEdit={isOwn} isRTL={isRTL}>
          <Section
            title={t`Weekly hours`}
            subtitle={t`People can book you at these times. Every change counts at once.`}
            isRTL={isRTL}
          >
            <StoreWeeklyAvailabilityEditor key={storeDid} sellerDid={storeDid} />
          </Section>
          <Section
            title={t`Days off`}
            subtitle={t`Holidays, or a day for yourself: nobody can book then.`}
            isRTL={isRTL}
          >
            <StoreExceptionsEditor key={storeDid} sellerDid={storeDid} />
            {isOwn && <KitchenGoesOn onPress={() => navigation.navigate('KitchenOrders')} />}
          </Section>
        </ReadOnlyGuard>
        {isStaff && (
          <Surface>
            <Row
              icon={Clock}
              title={t`Your hours at other shops`}
              subtitle={t`Where you are on the team`}
              chevron
              onPress={() => navigation.navigate('MyAvailability')}
            />
          </Surface>
        )}
      </Layout.KeyboardAwareContent>
    </StudioScreen>
  )
}
