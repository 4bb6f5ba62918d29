import {useLingui} from '@lingui/react/macro'
import {Archive_Stroke2_Corner0_Rounded as Archive} from '@/components/icons/Archive'
import {Eye_Stroke2_Corner0_Rounded as Eye} from '@/components/icons/Eye'
import {Star_Stroke2_Corner0_Rounded as Star} from '@/components/icons/Star'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {ListingItem} from '@/components/shop/seller-list/ListingItem'
import {MirvakBox} from '@/components/shop/seller-list/MirvakBox'
import {ProductThumb} from '@/components/shop/seller-list/ProductThumb'
import type {RowMenuItem} from '@/components/shop/seller-list/RowMenu'
import type {Tone} from '@/components/studio-kit/tones'
import {money} from '@/components/trade/money'
import {coverOf} from '@/lib/shop/listings/cover'
import {isCounted, UNCOUNTED} from '@/lib/shop/stock'
import type {CommerceProduct, ProductStatus} from '@/lib/trade/api/types'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import type {ProductChanges} from '@/state/shop/useProductChanges'
import {useStatusLabel, useStockLabel} from './words'

interface Props {
  product: CommerceProduct
  /** Nothing for who only looks at the store. */
  changes?: ProductChanges
  isTile: boolean
  isSelected?: boolean
  onToggle: () => void
}

const TONES: Record<ProductStatus, Tone> = {
  active: 'positive',
  draft: 'warning',
  sold_out: 'negative',
  archived: 'muted',
}

export function ProductItem({product, changes, isTile, isSelected, onToggle}: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {id: productId, title, price, currency, status, stock = UNCOUNTED} = product
  const label = useStatusLabel(status)
  const left = useStockLabel(stock)
  const isOut = isCounted(stock) && stock <= 0
  const menu = useMenu(product, changes)
  const amount = price > 0 ? money(price, currency) : t`No price yet`
  return (
    <ListingItem
      testID={`product-${productId}`}
      title={title}
      details={isOut ? amount : `${amount} · ${left}`}
      projectId={product.projectId}
      marks={[
        {label, tone: TONES[status]},
        ...(isOut && status !== 'sold_out' ? [{label: left, tone: 'negative' as const}] : []),
      ]}
      picture={size => <ProductThumb uri={coverOf(product)} size={size ?? '100%'} />}
      isTile={isTile}
      hint={changes ? t`Opens the editor` : t`Opens its page`}
      onOpen={() =>
        changes
          ? navigation.navigate('EditProduct', {productId})
          : navigation.navigate('ProductDetail', {productId})
      }
      menu={menu}
      isSelected={isSelected}
      onToggle={changes && onToggle}
    />
  )
}

function useMenu(
  {id: productId, status}: CommerceProduct,
  changes?: ProductChanges,
): RowMenuItem[] {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const reviews = {
    label: t`Reviews`,
    icon: Star,
    onPress: () => navigation.navigate('ProductReviews', {productId}),
  }
  if (!changes) return [reviews]
  const isOnSale = status === 'active' || status === 'sold_out'
  return [
    {
      label: t`Stock`,
      icon: MirvakBox,
      onPress: () => navigation.navigate('InventoryLevels', {productId}),
    },
    reviews,
    isOnSale
      ? {label: t`Archive`, icon: Archive, onPress: () => changes.archive([productId])}
      : {label: t`Put on sale`, icon: Eye, onPress: () => changes.activate([productId])},
    {label: t`Delete`, icon: Trash, onPress: () => changes.remove([productId])},
  ]
}
