import {Calendar_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/Calendar'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import type {Sale} from '@/lib/orders/sale'

/** Stands where a sale has no picture. */
export const saleIcon = ({kind}: Pick<Sale, 'kind'>) => (kind === 'booking' ? Calendar : Bag)
