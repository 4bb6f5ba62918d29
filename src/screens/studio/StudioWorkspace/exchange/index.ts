export {
  CustomersCompact,
  DiscountCompact,
  InventoryCompact,
  OrdersCompact,
  ProductsCompact,
  RevenueCompact,
} from './blocks'
export {COCKPIT_COLORS, CompactRow, ExchangeBlock} from './ExchangeBlock'
export {ExchangeBlockRenderer, hasExchangeBlock} from './ExchangeBlockRenderer'
export {useZoomState} from './useZoomState'
