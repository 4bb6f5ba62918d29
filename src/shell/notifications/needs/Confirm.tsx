import {useLingui} from '@lingui/react/macro'
import {PLACED, useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import {useIslandPress} from '@/components/island/press'
import type {Booking} from '@/lib/bookings/api/record'
import {serverMoves} from '@/lib/orders/moves'
import {saleFromOrder} from '@/lib/orders/sale'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useConfirmBooking} from '@/state/bookings/useConfirmBooking'
import {RESTS_MS, useKeptConfirm} from '@/state/orders/kept-confirm'
import {useUpdateOrderStatusMutation} from '@/state/orders/queries/orders'
import {isSaleMoved} from '@/state/orders/queries/sales/actions'
import {useTellRefusal} from '@/state/orders/useRefusal'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import {useSureChange} from '@/state/trade/queries/sure'

/** A dish is confirmed with the time that it takes, which its own page asks for. */
export function canConfirm(order: CommerceOrder) {
  const sale = saleFromOrder(order)
  return !sale.food && serverMoves(sale, new Date()).includes('confirm')
}

/** The seller's yes to an order, in place. */
export function ConfirmOrder({order, who}: {order: CommerceOrder; who: string}) {
  const {id} = order
  const {t} = useLingui()
  const tellRefusal = useTellRefusal()
  const {mutateAsync} = useUpdateOrderStatusMutation()
  const {isBusy, once} = useOnce({rests: RESTS_MS})
  const makeSure = useSureChange([KEYS.sellerOrders, [KEYS.order, id]])
  const {isWaiting, send, withdraw} = useKeptConfirm('order', id)
  const confirm = () =>
    send(() =>
      makeSure(
        () => mutateAsync({orderId: id, status: 'confirmed'}),
        () => isSaleMoved(saleFromOrder(order), 'confirm'),
      ),
    ).then(
      outcome => (outcome === 'kept' ? undefined : PLACED),
      error => tellRefusal(error, t`The order could not be moved on.`),
    )
  const onPress = () => once(isWaiting ? withdraw : confirm)
  return <Yes who={who} isBusy={isBusy} isWaiting={isWaiting} onPress={onPress} />
}

export function ConfirmBooking({booking, who}: {booking: Booking; who: string}) {
  const {isBusy, isWaiting, confirm} = useConfirmBooking(booking.id)
  return <Yes who={who} isBusy={isBusy} isWaiting={isWaiting} onPress={confirm} />
}

interface YesProps {
  who: string
  isBusy: boolean
  /** It goes out once there is a network; until then a press withdraws it. */
  isWaiting: boolean
  onPress: () => void
}

function Yes({who, isBusy, isWaiting, onPress}: YesProps) {
  const {t} = useLingui()
  const press = useIslandPress()
  return (
    <Button
      label={isWaiting ? t`Waiting for the network` : t`Confirm for ${who}`}
      accessibilityHint={isWaiting ? t`Withdraws the confirmation` : undefined}
      color={isWaiting ? 'secondary' : 'primary'}
      size="small"
      disabled={isBusy}
      {...press(onPress)}
    >
      <ButtonText>
        {isWaiting ? t({message: 'Waiting', context: 'For the network'}) : t`Confirm`}
      </ButtonText>
    </Button>
  )
}
