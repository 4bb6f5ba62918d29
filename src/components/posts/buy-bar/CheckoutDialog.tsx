import {useQueryClient} from '@tanstack/react-query'
import {CheckoutDialog as Dialog} from '@/components/orders/checkout/CheckoutDialog'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useCheckPrice} from '@/state/orders/checkout/price'
import {productByPostKey} from '@/state/shop/queries/product-by-post'

interface Props {
  open: boolean
  onClose: () => void
  product: CommerceProduct
  /** The post that sells it. */
  attributionUri: string
}

const attributionSource = 'post'

/** Orders what a post sells, without leaving the post. */
export function CheckoutDialog({attributionUri, ...props}: Props) {
  const queryClient = useQueryClient()
  const checkPrice = useCheckPrice()
  return (
    <Dialog
      {...props}
      place={{
        extras: {cod: {attributionSource}, stripe: {attributionSource, attributionUri}},
        check: seen => checkPrice({...seen, productId: props.product.id}),
        onPriceChanged: price =>
          queryClient.setQueryData<CommerceProduct | null>(
            productByPostKey(attributionUri),
            now => now && {...now, ...price},
          ),
      }}
    />
  )
}
