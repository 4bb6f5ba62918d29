import {useLingui} from '@lingui/react/macro'
import {createOnceEach} from '@/base/once'
import {useTellRefusal} from '@/state/orders/useRefusal'
import * as Toast from '@/state/shell/toasts'
import {type Shipment, useShipOrderMutation} from '@/state/studio/duties/ship'

/** Each order goes out once, whichever card or form it was sent from. */
const once = createOnceEach<boolean>()

/** Sends orders, and tells how it went. `ship` gives false for one that did not go out. */
export function useShip() {
  const {t} = useLingui()
  const tellRefusal = useTellRefusal()
  const {mutateAsync, isPending, variables} = useShipOrderMutation()
  const ship = (shipment: Shipment) =>
    once(shipment.orderId, async () => {
      try {
        await mutateAsync(shipment)
        Toast.show(t`The order is marked as shipped`, {type: 'success'})
        return true
      } catch (error) {
        tellRefusal(error, t`The order could not be moved on.`)
        return false
      }
    })
  return {ship, isShipping: (orderId: string) => isPending && variables?.orderId === orderId}
}
