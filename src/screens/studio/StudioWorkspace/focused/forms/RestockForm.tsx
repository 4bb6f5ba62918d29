import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {STOCK_DIGITS} from '@/lib/shop/limits'
import {quantityIn} from '@/state/studio/duties/restock'
import {useRestock} from '@/state/studio/duties/useRestock'
import {type FormValues, InlineForm} from '../InlineForm'

const QUICK = [10, 25, 50, 100]

interface Props {
  productId: string
  productName: string
  /** As the list has it. What is added comes on top of what lies there by then. */
  currentStock: number
  onClose?: () => void
}

/** Adds to what is there of a product. */
export function RestockForm({productId, productName, currentStock, onClose = () => {}}: Props) {
  const {t, i18n} = useLingui()
  const {restock, isRestocking} = useRestock()
  // The list shows what a try has added whose answer was lost: the next one is still the same delivery.
  const [seen] = useState(currentStock)
  const fill = async (values: FormValues) => {
    const quantity = quantityIn(values.quantity ?? '')
    if (!quantity) return
    const done = t`${productName} is restocked`
    if (await restock({productId, quantity, seen}, done)) onClose()
  }
  const noteOf = (typed: string) => {
    const quantity = quantityIn(typed)
    const num = quantity && i18n.number(quantity)
    return num ? t`Adds ${num}` : undefined
  }
  return (
    <InlineForm
      fields={[
        {
          key: 'quantity',
          type: 'number',
          maxLength: STOCK_DIGITS,
          label: t`How many`,
          placeholder: i18n.number(10),
          quickValues: QUICK,
          note: noteOf,
        },
      ]}
      submitLabel={t`Restock`}
      onSubmit={values => void fill(values)}
      onCancel={onClose}
      isLoading={isRestocking(productId)}
    />
  )
}
