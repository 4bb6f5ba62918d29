import {useLingui} from '@lingui/react/macro'
import {useStockCount} from '@/components/shop/seller-list/stock-words'
import {isCounted} from '@/lib/shop/stock'
import type {ProductStatus} from '@/lib/trade/api/types'

export function useStatusLabel(status: string): string {
  const {t} = useLingui()
  const labels: Record<ProductStatus, string> = {
    active: t({message: 'Active', context: 'A product'}),
    draft: t`Draft`,
    sold_out: t`Sold out`,
    archived: t({message: 'Archived', context: 'A product'}),
  }
  return Object.hasOwn(labels, status) ? labels[status as ProductStatus] : status
}

/** How many there are; -1 where nobody counts them. */
export function useStockLabel(stock: number): string {
  const {t} = useLingui()
  const count = useStockCount(stock)
  if (!isCounted(stock)) return t`Always available`
  return stock > 0 ? count : t`Out of stock`
}
