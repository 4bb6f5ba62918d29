import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {CheckoutDialog} from '@/components/orders/checkout/CheckoutDialog'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import type {BasketItem} from '@/lib/trade/api/types'
import {useCheckPrice} from '@/state/orders/checkout/price'
import {fetchBasket, useSureRemoveFromBasketMutation} from '@/state/orders/queries/basket'

interface Props {
  item: BasketItem
  /** Where the purchase started. */
  attributionSource: string | undefined
}

/** Orders one thing of the basket, which can't be paid for together with the others. */
export function ByItself({item, attributionSource}: Props) {
  const {t} = useLingui()
  const {selfStart} = useReading()
  const queryClient = useQueryClient()
  const checkPrice = useCheckPrice()
  const {mutateAsync: remove} = useSureRemoveFromBasketMutation()
  const [isOpen, setOpen] = useState(false)
  const {id, product} = item
  return (
    <>
      <Button
        label={t`Buy it by itself`}
        color="secondary"
        size="small"
        onPress={() => setOpen(true)}
        style={[selfStart, a.mt_xs]}
      >
        <ButtonText>{t`Buy it by itself`}</ButtonText>
      </Button>
      <CheckoutDialog
        open={isOpen}
        onClose={() => setOpen(false)}
        product={product}
        place={{
          before: item,
          keepsAddress: true,
          extras: {cod: {attributionSource}, stripe: {attributionSource}},
          check: seen => checkPrice({...seen, productId: product.id}),
          onPriceChanged: () => void fetchBasket(queryClient).catch(() => {}),
          onOrdered(isEarlier) {
            if (!isEarlier) {
              Toast.show(t`Your order has been placed successfully`, {type: 'success'})
            }
            remove(id).catch(error => Toast.showError(error))
          },
        }}
      />
    </>
  )
}
