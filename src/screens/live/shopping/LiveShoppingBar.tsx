import {Portal} from '@/components/Portal/Portal'
import type {LivePin} from '@/lib/live/api/live-shopping'
import {useKeyboardRoom} from '@/platform/keyboard/views'
import {useLiveShoppingPinsQuery} from '@/state/live/queries/live-shopping'
import {usePinsInOrder} from '@/state/live/usePinsInOrder'
import {FeaturedStrip} from './FeaturedStrip'
import {ProductsSheet} from './ProductsSheet'
import {PurchaseNotificationBanner} from './PurchaseNotificationBanner'
import type {LiveOrder} from './useLiveOrder'
import {usePurchaseBanner} from './usePurchaseBanner'

interface Props {
  streamId: string
  isHost: boolean
  hostDid: string | undefined
  order: LiveOrder['order']
  /** The sheet of the live's products, which the bag in the foot opens, too. */
  isOpen: boolean
  onOpen: () => void
  onClose: () => void
}

const NO_PINS: LivePin[] = []

/** The strip between chat and foot, and everything that opens from it. */
export function LiveShoppingBar({
  streamId,
  isHost,
  hostDid,
  order,
  isOpen,
  onOpen,
  onClose,
}: Props) {
  const {data: pins = NO_PINS, refetch} = useLiveShoppingPinsQuery(streamId)
  const shown = usePinsInOrder(pins, () => void refetch())
  const featured = shown.at(0)
  const isTyping = useKeyboardRoom() > 0
  const {turn, event} = usePurchaseBanner(streamId)
  return (
    <>
      {featured && !isTyping && (
        <FeaturedStrip
          key={featured.pinId}
          pin={featured}
          onPress={onOpen}
          onBuy={isHost ? undefined : product => order(featured, product)}
        />
      )}
      <ProductsSheet
        streamId={streamId}
        isHost={isHost}
        hostDid={hostDid}
        onClose={onClose}
        open={isOpen}
        pins={shown}
        onOrder={(pin, product) => {
          onClose()
          order(pin, product)
        }}
      />
      {event && (
        <Portal>
          <PurchaseNotificationBanner key={turn} event={event} />
        </Portal>
      )}
    </>
  )
}
