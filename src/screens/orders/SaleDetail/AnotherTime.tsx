import {useLingui} from '@lingui/react/macro'
import {Button, ButtonText} from '@/components/Button/Button'
import {MoveBookingSheet} from '@/components/bookings/booking-row/MoveBookingSheet'
import {isOpenStatus} from '@/components/bookings/booking-row/status'
import {useDialogControl} from '@/components/Dialog'
import type {Booking} from '@/lib/bookings/api/record'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** Whoever can't be there need not decline. */
export function AnotherTime({booking}: {booking: Booking}) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const move = useDialogControl()
  const {orderId, status} = booking
  return (
    <>
      {isOpenStatus(status) && (
        <Button
          testID="sale-move"
          label={t`Move the booking`}
          color="secondary"
          size="large"
          onPress={() => move.open()}
        >
          <ButtonText>{t`Move the booking`}</ButtonText>
        </Button>
      )}
      <MoveBookingSheet
        control={move}
        booking={booking}
        onMoved={bookingId => navigation.replace('SaleDetail', {orderId: orderId ?? '', bookingId})}
      />
    </>
  )
}
