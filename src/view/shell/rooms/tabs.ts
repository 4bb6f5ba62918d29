/*
 * Describes each studio tab once and groups the tabs under the routes that show them. `tabsOf`
 * gives the tabs of one route that may be opened now, while `tabScreen` finds a screen by room and
 * key across all routes without asking `canOpenTab`. Tabs such as `services` stand under several
 * routes as the same object, so a change to one shows in all of them.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {ComponentType} from 'react'
import {late} from '@/components/late'
import {canOpenTab} from '@/state/shell/routes/v1'

interface RoomTab {
  /** The room of the studio that it belongs to. */
  room: string
  /**
   * Unique within its room, not beyond it: both lookups use room and key together. It is also what
   * a link passes as `tab`.
   */
  key: string
  /**
   * A descriptor, translated only when it is rendered, so that the label follows the language in
   * use.
   */
  label: MessageDescriptor
  Screen: ComponentType
}

const products: RoomTab = {
  ...{room: 'catalog', key: 'products', label: msg`Products`},
  Screen: late(() => import('@/screens/Products/ProductsManagerScreen'), 'ProductsManagerScreen'),
}
const services: RoomTab = {
  ...{room: 'catalog', key: 'services', label: msg`Services`},
  Screen: late(() => import('@/screens/Services/ServicesListScreen'), 'ServicesListScreen'),
}
const calendar: RoomTab = {
  ...{room: 'bookings', key: 'calendar', label: msg`Calendar`},
  Screen: late(() => import('@/screens/Bookings/CalendarScreen'), 'CalendarScreen'),
}
const bookings: RoomTab = {
  ...{room: 'bookings', key: 'bookings', label: msg`Bookings`},
  Screen: late(() => import('@/screens/Bookings/BookingsListScreen'), 'BookingsListScreen'),
}
/**
 * Belongs to the room `bookings` even where `ShopHome` shows it, so `canOpenTab` is asked about
 * that room there too.
 */
const hours: RoomTab = {
  ...{room: 'bookings', key: 'hours', label: msg`Hours`},
  Screen: late(() => import('@/screens/Hours/HoursScreen'), 'HoursScreen'),
}

const money: RoomTab = {
  ...{room: 'money', key: 'overview', label: msg`Money`},
  Screen: late(() => import('@/screens/Money/MoneyScreen'), 'MoneyScreen'),
}

/**
 * Its room and key are `orders` and `all`, though the label says Sales. Lookups have to use those
 * two.
 */
const sales: RoomTab = {
  ...{room: 'orders', key: 'all', label: msg`Sales`},
  Screen: late(() => import('@/screens/Sales/SalesScreen'), 'SalesScreen'),
}

/** The screens that are made of tabs. One without any tells what it will be. */
const TABS = {
  ShopHome: [products, services, hours],
  ProductsHub: [products, services],
  BookingsHub: [calendar, bookings, hours],
  MoneyHub: [money],
  OrdersHub: [sales],
} satisfies {[route: string]: RoomTab[]}

/**
 * `satisfies` keeps the literal keys of `TABS`, so this is a union of its route names and not just
 * any string.
 */
export type TabsRoute = keyof typeof TABS

/**
 * Filtering keeps the order of `TABS`, and `TabsScreen` falls back to the first entry. If the
 * calendar may not be opened, `BookingsHub` gives bookings and hours, and starts with bookings.
 * The result can be empty, which callers have to handle.
 */
export const tabsOf = (route: TabsRoute): readonly RoomTab[] =>
  TABS[route].filter(({room, key}) => canOpenTab(room, key))

/** The screen of one tab of a room, wherever it is shown. */
export const tabScreen = (room: string, tab: string): ComponentType | undefined =>
  Object.values(TABS)
    .flat()
    .find(one => one.room === room && one.key === tab)?.Screen
