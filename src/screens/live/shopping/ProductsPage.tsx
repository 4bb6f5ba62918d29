import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Error as LoadError} from '@/components/List/Error'
import {
  SHEET,
  SheetButton,
  SheetHead,
  SheetScroll,
  SheetSectionTitle,
  useSheetInk,
} from '@/components/MirvakSheet'
import {Empty} from '@/components/notes/Empty'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {cleanError} from '@/lib/errors/texts'
import type {LivePin} from '@/lib/live/api/live-shopping'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {
  useLiveShoppingPinsQuery,
  useProductQueueQuery,
  useRevealQueueProductMutation,
} from '@/state/live/queries/live-shopping'
import {useForSale} from '@/state/live/useForSale'
import {useAddWithNotice} from '@/state/orders/checkout/useAddWithNotice'
import {useRequireAuth} from '@/state/session'
import {useProductQuery} from '@/state/shop/queries/products'
import {useVariantCount} from '@/state/shop/useVariantCount'
import {GoodsRow} from './GoodsRow'
import {PinPrice, useSpokenPrice} from './PinPrice'

type OnPin = (pin: LivePin, product: CommerceProduct) => void

interface Props {
  streamId: string
  pins: LivePin[]
  isHost: boolean
  onOrder: OnPin
  /** For the host: what can be done with something that is pinned, and what else there is to pin. */
  onPin: OnPin
  onChoose: () => void
}

export function ProductsPage({streamId, pins, isHost, onOrder, onPin, onChoose}: Props) {
  const {t} = useLingui()
  const {data: loaded, error, isFetching, refetch} = useLiveShoppingPinsQuery(streamId)
  return (
    <SheetScroll
      fit
      foot={
        isHost && (
          <SheetButton
            tone="strong"
            testID="liveChoose"
            label={t`Pin a product`}
            onPress={onChoose}
          />
        )
      }
    >
      <SheetHead title={t`Products`} />
      {!loaded &&
        (error && !isFetching ? (
          <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
        ) : (
          <View style={{paddingHorizontal: SHEET.SIDE}}>
            <Loading rows={2} leading="thumb" />
          </View>
        ))}
      {loaded?.length === 0 && (
        <Empty
          sentence={
            isHost
              ? t`What you pin can be bought while you are live.`
              : t`Nothing is on sale here right now.`
          }
        />
      )}
      {pins.map(pin =>
        isHost ? (
          <OwnPin key={pin.pinId} pin={pin} onPin={onPin} />
        ) : (
          <Pinned key={pin.pinId} pin={pin} onOrder={onOrder} />
        ),
      )}
      {isHost && <Queue streamId={streamId} />}
    </SheetScroll>
  )
}

function usePriceInk() {
  const {ink, quiet} = useSheetInk()
  const {negative_600} = useTheme().palette
  return {color: ink, quiet, flash: negative_600}
}

function OwnPin({pin, onPin}: {pin: LivePin; onPin: OnPin}) {
  const {data: product} = useProductQuery(pin.productId)
  const look = usePriceInk()
  return (
    <GoodsRow
      testID={`pin-${pin.productId}`}
      product={product}
      price={product && <PinPrice {...look} pin={pin} product={product} />}
      accessibilityValue={useSpokenPrice(pin, product)}
      onPress={product && (() => onPin(pin, product))}
    />
  )
}

function Pinned({pin, onOrder}: {pin: LivePin; onOrder: OnPin}) {
  const {t} = useLingui()
  const {data: product} = useProductQuery(pin.productId)
  const variantCount = useVariantCount(product)
  const requireAuth = useRequireAuth()
  const problem = useForSale(product)
  const add = useAddWithNotice(product ?? {id: '', sellerDid: ''}, 'live')
  const look = usePriceInk()
  const buy = {label: t`Buy`, isStrong: true, act: () => product && onOrder(pin, product)}
  const put = {
    label: t`Add`,
    act: () => new Promise<void>(done => requireAuth(() => void add().then(done))),
  }
  return (
    <GoodsRow
      testID={`pin-${pin.productId}`}
      product={product}
      price={product && <PinPrice {...look} pin={pin} product={product} />}
      note={problem}
      acts={problem ? [] : variantCount === 0 ? [put, buy] : [buy]}
    />
  )
}

/** What the host shows next, one by one. */
function Queue({streamId}: {streamId: string}) {
  const {t} = useLingui()
  const {ink} = useSheetInk()
  const {data: queue = []} = useProductQueueQuery(streamId)
  const {mutateAsync} = useRevealQueueProductMutation()
  if (!queue.length) return null
  const show = (productId: string) =>
    mutateAsync({streamId, productId}).catch(error => Toast.showError(error))
  return (
    <>
      <SheetSectionTitle title={t`Up next`} />
      {queue.map(product => (
        <GoodsRow
          key={product.id}
          product={product}
          price={
            <Text style={[a.text_sm, a.font_bold, a.tabular, {color: ink}]}>
              {writePrice(product.price, product.currency)}
            </Text>
          }
          acts={[{label: t`Show now`, isStrong: true, act: () => show(product.id)}]}
        />
      ))}
    </>
  )
}
