import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {Briefcase_Stroke2_Corner2_Rounded as Briefcase} from '@/components/icons/Briefcase'
import {BulletList_Stroke2_Corner0_Rounded as Rows} from '@/components/icons/BulletList'
import {CalendarDays_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/CalendarDays'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {Inbox_Stroke2_Corner0_Rounded as Inbox} from '@/components/icons/Inbox'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {Wallet_Stroke2_Corner0_Rounded as Wallet} from '@/components/icons/Wallet'
import {late} from '@/components/late'
import type {HubTab} from '@/components/studio/tabbed-hub/TabSlot'
import type {RouteName} from '@/state/shell/routes/table'

/** A tab of a room. Its screen loads when it is first drawn, once for all the places that show it. */
type StudioTab = Required<Pick<HubTab, 'icon' | 'Component'>> & {label: MessageDescriptor}

const products: StudioTab = {
  label: msg`Products`,
  icon: Bag,
  Component: late(
    () => import('@/screens/shop/Products/ProductsManagerScreen'),
    'ProductsManagerScreen',
  ),
}
const services: StudioTab = {
  label: msg`Services`,
  icon: Briefcase,
  Component: late(
    () => import('@/screens/bookings/Services/ServicesListScreen'),
    'ServicesListScreen',
  ),
}
const calendar: StudioTab = {
  label: msg`Calendar`,
  icon: Calendar,
  Component: late(() => import('@/screens/bookings/Bookings/CalendarScreen'), 'CalendarScreen'),
}
const bookings: StudioTab = {
  label: msg`Bookings`,
  icon: Rows,
  Component: late(
    () => import('@/screens/bookings/Bookings/BookingsListScreen'),
    'BookingsListScreen',
  ),
}
const hours: StudioTab = {
  label: msg`Hours`,
  icon: Clock,
  Component: late(() => import('@/screens/bookings/Hours/HoursScreen'), 'HoursScreen'),
}
const sales: StudioTab = {
  label: msg`Sales`,
  icon: Inbox,
  Component: late(() => import('@/screens/orders/Sales/SalesScreen'), 'SalesScreen'),
}
const money: StudioTab = {
  label: msg`Money`,
  icon: Wallet,
  Component: late(() => import('@/screens/money/Money/MoneyScreen'), 'MoneyScreen'),
}
const shop: StudioTab = {
  label: msg`Shop`,
  icon: Bag,
  Component: late(
    () => import('@/screens/shop/ShopProfile/ShopProfileScreen'),
    'ShopProfileScreen',
  ),
}

/** The screens behind the tabs of the studio's rooms. A tab that is not listed is not shown yet. */
export const STUDIO_TABS: {[Route in RouteName]?: {[tab: string]: StudioTab}} = {
  BookingsHub: {calendar, bookings, hours},
  ProductsHub: {products, services},
  OrdersHub: {all: sales},
  MoneyHub: {overview: money},
  StoreSettingsHub: {store: shop},
}
