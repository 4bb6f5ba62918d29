import type {ComponentType} from 'react'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import type {FocusedKey} from '@/state/studio/queries/focused/titles'
import type {WholePage} from '../focused/config'
import {
  type BlockProps,
  CustomersCompact,
  DiscountCompact,
  InventoryCompact,
  OrdersCompact,
  ProductsCompact,
  RevenueCompact,
} from './blocks'

interface Kind {
  Block: ComponentType<BlockProps>
  /** The focused view, or else the page, that has all of it. */
  view?: FocusedKey
  page?: WholePage
}

const BLOCKS: Readonly<Record<string, Kind | undefined>> = {
  customers: {Block: CustomersCompact, view: 'customers'},
  discounts: {Block: DiscountCompact, view: 'discounts'},
  inventory: {Block: InventoryCompact, view: 'low-stock'},
  orders: {Block: OrdersCompact, view: 'pipeline'},
  products: {Block: ProductsCompact, page: 'Products'},
  revenue: {Block: RevenueCompact, page: 'Analytics'},
}

const kindOf = ({type, block}: AnswerCard) =>
  type === 'exchange' && typeof block === 'string' && Object.hasOwn(BLOCKS, block)
    ? BLOCKS[block]
    : undefined

/** A live panel of the shop stands in the place of such a card. */
export const hasExchangeBlock = (card: AnswerCard) => kindOf(card) !== undefined

interface Props {
  card: AnswerCard
  onZoomIn: (key: string) => void
  /** Opens a page beside the conversation. Without it, the page opens by itself. */
  onOpenPage?: (route: WholePage) => void
  isRTL: boolean
}

export function ExchangeBlockRenderer({card, onZoomIn, onOpenPage, isRTL}: Props) {
  const {Block, view, page} = kindOf(card) ?? {}
  if (!Block) return null
  const onExpand = view ? () => onZoomIn(view) : page && onOpenPage && (() => onOpenPage(page))
  return <Block onExpand={onExpand} isRTL={isRTL} />
}
