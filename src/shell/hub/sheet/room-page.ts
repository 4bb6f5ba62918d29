import type {HubRoute} from '@/state/shell/hub/entries'

const PAGES: {[screen: string]: (tab?: unknown) => HubRoute} = {
  OrdersHub: () => ({name: 'orders'}),
  BookingsHub: () => ({name: 'bookings'}),
  TeamRoom: () => ({name: 'team'}),
  ProductsHub: tab => ({name: tab === 'services' ? 'services' : 'products'}),
  StoreSettingsHub: tab => ({name: tab === 'delivery' ? 'delivery' : 'store'}),
}

/** The page of the hub that stands for a room of the studio, if there is one. */
export const roomPageFor = (screen: string, params?: {tab?: unknown}): HubRoute | undefined =>
  Object.hasOwn(PAGES, screen) ? PAGES[screen]!(params?.tab) : undefined
