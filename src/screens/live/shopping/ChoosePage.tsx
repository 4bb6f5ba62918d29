import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Error as LoadError} from '@/components/List/Error'
import {SHEET, useSheetHead, useSheetInk} from '@/components/MirvakSheet'
import {Empty} from '@/components/notes/Empty'
import {ListBody} from '@/components/scroll-body/ListBody'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {cleanError} from '@/lib/errors/texts'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {
  useAddToProductQueueMutation,
  useLiveShoppingPinsQuery,
  usePinProductMutation,
  useProductQueueQuery,
} from '@/state/live/queries/live-shopping'
import {useSellerProductsQuery} from '@/state/shop/queries/products'
import {GoodsRow} from './GoodsRow'

interface Props {
  streamId: string
  hostDid: string
}

/** The host's own products: shown at once, or kept for later in the live. */
export function ChoosePage({streamId, hostDid}: Props) {
  const {t} = useLingui()
  const {bottom} = useSafeAreaInsets()
  const {data, isPending, error, refetch, hasNextPage, isFetchingNextPage, fetchNextPage} =
    useSellerProductsQuery(hostDid, 'active')
  const {data: pins = []} = useLiveShoppingPinsQuery(streamId)
  const {data: queue = []} = useProductQueueQuery(streamId)
  useSheetHead(t`Pin a product`)
  const products = data?.pages.flatMap(page => page.products) ?? []
  const pinned = new Set(pins.map(({productId}) => productId))
  const queued = new Set(queue.map(({id}) => id))
  return (
    <View style={[a.flex_1, {paddingTop: SHEET.HEAD_H}]}>
      {isPending ? (
        <View style={{paddingHorizontal: SHEET.SIDE}}>
          <Loading rows={5} leading="thumb" />
        </View>
      ) : error && !products.length ? (
        <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
      ) : (
        <ListBody
          data={products}
          extraData={[pins, queue]}
          keyExtractor={({id}) => id}
          contentContainerStyle={{paddingBottom: bottom + 24}}
          onEndReachedThreshold={2}
          onEndReached={() => void (hasNextPage && !isFetchingNextPage && fetchNextPage())}
          ListEmptyComponent={
            <Empty sentence={t`What you have on sale in your shop will appear here.`} />
          }
          renderItem={({item}) => (
            <Choice
              streamId={streamId}
              product={item}
              isPinned={pinned.has(item.id)}
              isQueued={queued.has(item.id)}
            />
          )}
        />
      )}
    </View>
  )
}

interface ChoiceProps {
  streamId: string
  product: CommerceProduct
  isPinned: boolean
  isQueued: boolean
}

function Choice({streamId, product, isPinned, isQueued}: ChoiceProps) {
  const {t} = useLingui()
  const {ink} = useSheetInk()
  const {mutateAsync: pin} = usePinProductMutation()
  const {mutateAsync: queue} = useAddToProductQueueMutation()
  const chosen = {streamId, productId: product.id}
  const tell = (error: unknown) => Toast.showError(error)
  const now = {
    label: isPinned ? t`Pinned` : t`Pin`,
    isStrong: !isPinned,
    disabled: isPinned,
    act: () => pin(chosen).catch(tell),
  }
  const later = {
    label: isQueued ? t`Up next` : t`Show later`,
    disabled: isQueued,
    act: () => queue(chosen).catch(tell),
  }
  return (
    <GoodsRow
      testID={`choose-${product.id}`}
      product={product}
      price={
        <Text style={[a.text_sm, a.font_bold, a.tabular, {color: ink}]}>
          {writePrice(product.price, product.currency)}
        </Text>
      }
      acts={isPinned ? [now] : [now, later]}
    />
  )
}
