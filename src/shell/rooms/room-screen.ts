import type {RouteName} from '@/state/shell/routes/table'
import {screenOf} from '../screens'

const ROOM_SCREENS: ReadonlySet<string> = new Set<RouteName>([
  'OrderDetail',
  'CustomerDetail',
  'ProductDetail',
  'EditProduct',
  'StorefrontAnalytics',
  'AffiliateEarnings',
  'ScheduledPosts',
  'BroadcastChannels',
  'ServiceDetail',
  'EditService',
  'Playlists',
  'Wallet',
])

/**
 * Gives the screen of a route that can be shown as a room; null for every other. It loads when it is drawn.
 * For a shell that shows any screen as a room; the app's own road is `RoomHub`.
 */
export const roomScreen = (name: string) =>
  ROOM_SCREENS.has(name) ? () => screenOf(name as RouteName) : null
