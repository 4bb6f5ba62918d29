import {
  addToProductQueue,
  getLivePurchaseEvents,
  getLiveShoppingPins,
  getProductQueue,
  pinProduct,
  recordLivePurchaseEvent,
  revealQueueProduct,
  startFlashSale,
  unpinProduct,
} from '@/lib/live/api/live-shopping'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'

const {liveShoppingPins, livePurchaseEvents, liveProductQueue} = COMMERCE_QUERY_KEYS

export const useLiveShoppingPinsQuery = (streamId: string) =>
  useCommerceQuery([liveShoppingPins, streamId], () => getLiveShoppingPins(streamId), {
    refetchInterval: 10_000,
    enabled: streamId,
  })

const pinsOf = ({streamId}: {streamId: string}) => [[liveShoppingPins, streamId]]

export const usePinProductMutation = () =>
  useCommerceMutation(
    ({streamId, productId}: {streamId: string; productId: string}) =>
      pinProduct(streamId, productId),
    pinsOf,
  )

export const useUnpinProductMutation = () =>
  useCommerceMutation(
    ({streamId, pinId}: {streamId: string; pinId: string}) => unpinProduct(streamId, pinId),
    pinsOf,
  )

export const useStartFlashSaleMutation = () =>
  useCommerceMutation(startFlashSale, ({streamId}) => [[liveShoppingPins, streamId]])

/** For a page that tells a live of its sales; the app has none. */
export const useRecordLivePurchaseEventMutation = () =>
  useCommerceMutation(recordLivePurchaseEvent, ({streamId}) => [
    [livePurchaseEvents, streamId],
    [liveShoppingPins, streamId],
  ])

export const useLivePurchaseEventsQuery = (streamId: string, refetchInterval = 5000) =>
  useCommerceQuery([livePurchaseEvents, streamId], () => getLivePurchaseEvents(streamId), {
    enabled: streamId,
    refetchInterval,
  })

export const useProductQueueQuery = (streamId: string) =>
  useCommerceQuery([liveProductQueue, streamId], () => getProductQueue(streamId), {
    staleTime: 10_000,
    enabled: streamId,
  })

export const useAddToProductQueueMutation = () =>
  useCommerceMutation(addToProductQueue, ({streamId}) => [[liveProductQueue, streamId]])

export const useRevealQueueProductMutation = () =>
  useCommerceMutation(revealQueueProduct, ({streamId}) => [
    [liveProductQueue, streamId],
    [liveShoppingPins, streamId],
  ])
