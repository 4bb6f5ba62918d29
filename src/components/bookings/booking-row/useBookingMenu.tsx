import {useLingui} from '@lingui/react/macro'
import {type ReactElement, useState} from 'react'
import {useOnce} from '@/base/useOnce'
import {Alert} from '@/components/Alert/Alert'
import {useDialogControl} from '@/components/Dialog'
import {CalendarClock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/CalendarClock'
import {DollarSign_Stroke2_Corner0_Rounded as Money} from '@/components/icons/DollarSign'
import * as Menu from '@/components/Menu'
import * as Toast from '@/components/Toast'
import type {Booking} from '@/lib/bookings/api/record'
import {dueCents} from '@/lib/bookings/due'
import {writePrice} from '@/lib/currency/currency'
import {useSureChargeBookingBalanceMutation} from '@/state/bookings/queries/bookings'
import {customerOf} from './details'
import {MoveBookingSheet} from './MoveBookingSheet'

/**
 * What can be done with a booking besides confirming it. The screen draws `menu` once: a row can leave
 * the list while its menu is open.
 */
export function useBookingMenu(): {open: (booking: Booking) => void; menu: ReactElement} {
  const {t} = useLingui()
  const menu = useDialogControl()
  const move = useDialogControl()
  const charge = useCharge()
  const [booking, setBooking] = useState<Booking>()
  const due = booking ? dueCents(booking) : 0
  return {
    open(chosen) {
      setBooking(chosen)
      menu.open()
    },
    menu: (
      <>
        <Menu.Root control={menu}>
          <Menu.Outer>
            <Menu.Item label={t`Move`} onPress={move.open}>
              <Menu.ItemIcon icon={Clock} />
              <Menu.ItemText>{t`Move`}</Menu.ItemText>
            </Menu.Item>
            {booking && due > 0 && (
              <Menu.Item label={t`Charge the rest`} onPress={() => charge(booking, due)}>
                <Menu.ItemIcon icon={Money} />
                <Menu.ItemText>{t`Charge the rest`}</Menu.ItemText>
              </Menu.Item>
            )}
          </Menu.Outer>
        </Menu.Root>
        <MoveBookingSheet control={move} booking={booking} />
      </>
    ),
  }
}

function useCharge() {
  const {t, i18n} = useLingui()
  const {mutateAsync} = useSureChargeBookingBalanceMutation()
  const {once} = useOnce()
  return (booking: Booking, due: number) => {
    const amount = writePrice(due / 100, booking.currency)
    const customer = customerOf(booking, i18n)
    const send = () =>
      mutateAsync(booking.id).then(
        () => Toast.show(t`${amount} is paid`, {type: 'success'}),
        Toast.showError,
      )
    Alert.alert(
      t`Charge ${amount}?`,
      t`It is taken from the card that ${customer} gave when booking.`,
      [
        {text: t`Not now`, style: 'cancel'},
        {text: t`Charge it`, onPress: () => once(send)},
      ],
    )
  }
}
