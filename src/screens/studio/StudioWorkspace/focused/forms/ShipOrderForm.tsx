/*
 * Asks for a tracking number and a carrier, neither of them required, and marks one order as
 * shipped. InlineForm keeps and trims the texts, and send passes them on with the order's id.
 */
import {useLingui} from '@lingui/react/macro'
import {LONGEST_TRACKING_NUMBER} from '@/lib/orders/limits'
import {CARRIERS, type Carrier} from '@/state/studio/duties/ship'
import {useShip} from '@/state/studio/duties/useShip'
import {type FormValues, InlineForm} from '../InlineForm'

interface Props {
  orderId: string
  onClose?: () => void
}

/** Says that an order is on its way. Where it stands, the order itself tells. */
export function ShipOrderForm({orderId, onClose = () => {}}: Props) {
  const {t} = useLingui()
  const {ship, isShipping} = useShip()
  const send = async ({trackingNumber, carrier}: FormValues) => {
    // A falsy result leaves the form open with its texts, ready for another try. The cast relies
    // on the carrier being picked from the CARRIERS pills or left undefined.
    if (await ship({orderId, trackingNumber, carrier: carrier as Carrier | undefined})) onClose()
  }
  return (
    <InlineForm
      fields={[
        {
          key: 'trackingNumber',
          type: 'text',
          maxLength: LONGEST_TRACKING_NUMBER,
          label: t`Tracking number`,
          placeholder: 'LX 123 456 789 MA',
        },
        {
          key: 'carrier',
          type: 'select',
          label: t`Who carries it`,
          options: CARRIERS,
          optionLabels: {Other: t({message: 'Other', context: 'Who carries a parcel'})},
        },
      ]}
      submitLabel={t`Mark as shipped`}
      onSubmit={values => void send(values)}
      onCancel={onClose}
      isLoading={isShipping(orderId)}
    />
  )
}
