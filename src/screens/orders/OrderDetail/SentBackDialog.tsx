import {useLingui} from '@lingui/react/macro'
import {useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {DialogForm, useSending} from '@/components/shop/seller-list/DialogForm'
import {Field} from '@/components/studio-kit/Field'
import {countryName} from '@/lib/orders/address-countries'
import {LONGEST_TRACKING_NUMBER} from '@/lib/orders/limits'
import {addressLine, isolated} from '@/lib/strings/text'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useOpenState} from '@/state/kept-forms'
import {useSureShipReturnMutation} from '@/state/orders/queries/returns'
import {useHouseOf, useWay} from '@/state/shop/house'
import {useStoreProfileQuery} from '@/state/shop/queries/store'

interface Props {
  returnId: string
  order: CommerceOrder
  onDone: () => void
}

/** Where a buyer tells the shop that the thing is on its way back. */
export function SentBackDialog({returnId: id, order, onDone}: Props) {
  const {t, i18n} = useLingui()
  const {mutateAsync} = useSureShipReturnMutation()
  const {isBusy, error, send} = useSending()
  const [number, setNumber] = useOpenState(`sent back ${id}`, '')
  useEditUnsaved(!!number.trim(), true, isBusy)
  const house = useHouseOf(order)
  const street = useWay(order, house)?.spot?.label
  const {data: store} = useStoreProfileQuery(order.sellerDid ?? '')
  const theirs = countryName(store?.country || store?.sellerCountry, i18n.locale)
  const own = countryName(order.shippingAddress?.country, i18n.locale)
  // On a parcel from abroad a town alone is not enough.
  const country = own && own !== theirs ? theirs : undefined
  const address = isolated(addressLine([house.name, street, country]))
  const tell = () => mutateAsync({id, trackingNumber: number.trim() || undefined})
  return (
    <DialogForm
      title={t`Send it to the shop`}
      note={
        street
          ? t`Send it to ${address}, and keep the receipt.`
          : t`Ask the shop for the address if you don’t have it, and keep the receipt.`
      }
      error={error}
      label={t`I have sent it`}
      isBusy={isBusy}
      onSend={() => send(tell, onDone)}
    >
      <Field
        testID="returnNumber"
        label={t`Tracking number`}
        optional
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
