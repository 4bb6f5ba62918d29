import {useLingui} from '@lingui/react/macro'
import {Button} from '@/components/Button/Button'
import {CalendarDays_Stroke2_Corner0_Rounded as CalendarDays} from '@/components/icons/CalendarDays'
import {HITSLOP_10} from '@/components/kit/hitslop'
import * as Layout from '@/components/Layout'
import {useTheme} from '@/components/theme'
import {IS_MIRVAK_V1} from '@/env/scope'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {canOpenTab} from '@/state/shell/routes/v1'
import {setOwnStore} from '@/state/studio/rooms/stores'

/** The way from the orders to the bookings' calendar. */
export function CalendarDoor() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const navigation = useNavigationDeduped()
  if (!IS_MIRVAK_V1 || !canOpenTab('bookings', 'calendar')) return null
  return (
    <Layout.Header.Slot>
      <Button
        testID="v1OrdersCalendarDoor"
        label={t`Calendar of your bookings`}
        size="small"
        variant="ghost"
        color="secondary"
        shape="round"
        hitSlop={HITSLOP_10}
        onPress={() => {
          setOwnStore()
          navigation.navigate('BookingsHub', {tab: 'calendar'})
        }}
      >
        <CalendarDays width={22} fill={atoms.text.color} />
      </Button>
    </Layout.Header.Slot>
  )
}
