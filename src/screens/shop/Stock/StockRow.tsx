import {useLingui} from '@lingui/react/macro'
import {useReading} from '@/components/kit/reading'
import {ProductThumb} from '@/components/shop/seller-list/ProductThumb'
import {useStockCount} from '@/components/shop/seller-list/stock-words'
import {Row} from '@/components/studio-kit/Row'
import {Status} from '@/components/studio-kit/Status'
import {Surface} from '@/components/studio-kit/Surface'
import {toneForRole} from '@/components/studio-kit/tones'
import {useIsTextLarge} from '@/components/theme'
import {coverOf} from '@/lib/shop/listings/cover'
import {isCounted, stockRole, UNCOUNTED} from '@/lib/shop/stock'
import type {CommerceProduct} from '@/lib/trade/api/types'

interface Props {
  product: CommerceProduct
  onPress: () => void
}

/** One product, and how many there are of it. */
export function StockRow({product, onPress}: Props) {
  const {listed} = useReading()
  const {t} = useLingui()
  const {id, title, status, stock = UNCOUNTED} = product
  const count = useStockCount(stock)
  const left = isCounted(stock) ? count : t`Not counted`
  const standing = useStandingWord(status)
  // Beside it, large letters would leave the title no room.
  const isBelow = useIsTextLarge()
  return (
    <Surface>
      <Row
        testID={`stock-${id}`}
        leading={<ProductThumb uri={coverOf(product)} />}
        title={title}
        titleLines={2}
        subtitle={isBelow ? `${standing} · ${left}` : standing}
        trailing={!isBelow && <Status label={left} tone={toneForRole(stockRole(stock))} />}
        accessibilityLabel={listed([title, left])}
        accessibilityHint={t`Shows where they are, and changes how many there are`}
        onPress={onPress}
      />
    </Surface>
  )
}

function useStandingWord(status: string) {
  const {t} = useLingui()
  switch (status) {
    case 'active':
      return t`On sale`
    case 'draft':
      return t`Draft`
    case 'archived':
      return t({message: 'Archived', context: 'A product'})
    default:
      return t`Sold out`
  }
}
