import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {ComponentType} from 'react'
import {late} from '@/components/late'
import {canOpenTab} from '@/state/shell/routes/v1'

interface RoomTab {
  /** The room of the studio that it belongs to. */
  room: string
  key: string
  label: MessageDescriptor
  Screen: ComponentType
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
const hours: RoomTab = {
  ...{room: 'bookings', key: 'hours', label: msg`Hours`},
  Screen: late(() => import('@/screens/Hours/HoursScreen'), 'HoursScreen'),
}

const money: RoomTab = {
  ...{room: 'money', key: 'overview', label: msg`Money`},
  Screen: late(() => import('@/screens/Money/MoneyScreen'), 'MoneyScreen'),
}

/** The screens that are made of tabs. One without any tells what it will be. */
const TABS = {
  ShopHome: [services, hours],
  ProductsHub: [services],
  BookingsHub: [calendar, bookings, hours],
  MoneyHub: [money],
} satisfies {[route: string]: RoomTab[]}

export type TabsRoute = keyof typeof TABS

export const tabsOf = (route: TabsRoute): readonly RoomTab[] =>
  TABS[route].filter(({room, key}) => canOpenTab(room, key))
