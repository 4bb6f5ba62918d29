import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import * as Dialog from '@/components/Dialog'
import {EditSheet, useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {DialogForm} from '@/components/shop/seller-list/DialogForm'
import {Field} from '@/components/studio-kit/Field'
import * as Toast from '@/components/Toast'
import {LONGEST_CARRIER, LONGEST_TRACKING_NUMBER} from '@/lib/orders/limits'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useOpenState} from '@/state/kept-forms'
import {saleRefusal} from '@/state/orders/queries/sales/actions'
import {useMoves} from '@/state/orders/useMoves'
import {useRefusal} from '@/state/orders/useRefusal'
import {useTellFailure} from '@/state/shell/tell-failure'

interface Props {
  control: Dialog.DialogControl
  order: CommerceOrder
}

/** Who carries it, and by which number it can be followed. An order without either can be sent, too. */
export const ShippingDialog = ({control, order}: Props) => (
  <EditSheet fits control={control} testID="shippingDialog">
    <Form order={order} />
  </EditSheet>
)

function Form({order}: {order: CommerceOrder}) {
  const {t} = useLingui()
  const {close} = Dialog.useDialogContext()
  const refusalOf = useRefusal()
  const {isBusy, move, once} = useMoves(order)
  const [isSent] = useState(order.status === 'shipped')
  const [carrier, setCarrier] = useOpenState(`carrier of ${order.id}`, '')
  const [number, setNumber] = useOpenState(`tracking number of ${order.id}`, '')
  const [trouble, setTrouble] = useState('')
  const {isHere, fail} = useTellFailure(setTrouble)
  useEditUnsaved(!!(carrier.trim() || number.trim()), true, isBusy)

  const send = async () => {
    setTrouble('')
    const trackingNumber = number.trim()
    const sellerNotes = carrier.trim()
    if (isSent && !trackingNumber) return setTrouble(t`Enter the number first.`)
    try {
      await move({
        status: 'shipped',
        ...(trackingNumber && {trackingNumber}),
        ...(sellerNotes && {sellerNotes}),
      })
      const tell = () => Toast.show(t`The buyer knows that it is on its way`, {type: 'success'})
      // Whoever closed it meanwhile may have opened another one.
      if (isHere()) close(tell)
      else tell()
    } catch (error) {
      const why = refusalOf(error, t`The order could not be moved on.`)
      if (saleRefusal(error) !== 'moved') return fail(error, why)
      // The page behind shows how it stands now, and may take the sheet away.
      if (isHere()) close()
      Toast.showError(error, why)
    }
  }

  return (
    <DialogForm
      title={isSent ? t`Add the tracking number` : t`Send the order`}
      note={t`The buyer will see both on their order.`}
      error={trouble}
      label={isSent ? t`Save` : t({message: 'It is on its way', context: 'A button'})}
      isBusy={isBusy}
      onSend={() => once(send)}
    >
      <Field
        testID="shippingCarrier"
        label={t`Who carries it`}
        optional
        placeholder={null}
        maxLength={LONGEST_CARRIER}
        value={carrier}
        onChangeText={setCarrier}
      />
      <Field
        testID="shippingNumber"
        label={t`Tracking number`}
        optional={!isSent}
        placeholder={null}
        maxLength={LONGEST_TRACKING_NUMBER}
        autoCapitalize="characters"
        autoCorrect={false}
        value={number}
        onChangeText={setNumber}
      />
    </DialogForm>
  )
}
