import type {RouteName} from '@/state/shell/routes/table'
import {canOpen} from '@/state/shell/routes/v1'
import {getKnownVertical} from './vertical'

/** A tab of a room, by the room's route and the tab's key. */
export type TabOfRoom = readonly [route: RouteName, tab: string]

/** A room of the studio; its route gives it its name. */
export interface StudioRoom {
  key: string
  route: RouteName
  /** The keys of its tabs, as links name them. */
  tabs: readonly string[]
  visibility?: 'staff-only'
  /** Only for businesses of these verticals. */
  verticals?: readonly string[]
  /** Stands at the foot of a menu. */
  footer?: true
}

const STUDIO_ROOMS: readonly StudioRoom[] = [
  {key: 'bookings', route: 'BookingsHub', tabs: ['calendar', 'bookings', 'hours']},
  {key: 'catalog', route: 'ProductsHub', tabs: ['products', 'services']},
  {key: 'orders', route: 'OrdersHub', tabs: ['all']},
  {key: 'money', route: 'MoneyHub', tabs: ['overview']},
  {key: 'team', route: 'TeamRoom', tabs: []},
  {key: 'analytics', route: 'Analytics', tabs: []},
  {
    key: 'store-settings',
    route: 'StoreSettingsHub',
    tabs: ['store', 'delivery'],
    footer: true,
  },
  {
    key: 'my-availability',
    route: 'MyAvailability',
    tabs: [],
    visibility: 'staff-only',
    footer: true,
  },
]

/** All that staff see at a store that is not their own. */
const AT_OTHER_STORE = ['my-availability', 'bookings']

interface WhoLooks {
  isStaffAtOtherStore: boolean
  hasAnyMembership: boolean
  /** Without it, the one that is known. */
  vertical?: string | null
}

/** The rooms that somebody may see. It hides them only: the backend decides what may be read. */
export function visibleStudioNav({
  isStaffAtOtherStore,
  hasAnyMembership,
  vertical = getKnownVertical(),
}: WhoLooks): readonly StudioRoom[] {
  const open = STUDIO_ROOMS.filter(({route}) => canOpen(route))
  if (isStaffAtOtherStore) return open.filter(({key}) => AT_OTHER_STORE.includes(key))
  return open.filter(
    ({visibility, verticals}) =>
      (visibility !== 'staff-only' || hasAnyMembership) &&
      (!verticals || (!!vertical && verticals.includes(vertical))),
  )
}

export const studioRoomByKey = (key: string) => STUDIO_ROOMS.find(room => room.key === key)

export const studioRoomByRoute = (route: string) => STUDIO_ROOMS.find(room => room.route === route)

/** Whether the room on screen stays open to the user when they go to work for a store. */
export const roomSurvivesStore = (route: string, {isOwn}: {isOwn: boolean}) =>
  visibleStudioNav({isStaffAtOtherStore: !isOwn, hasAnyMembership: true}).some(
    room => room.route === route,
  )
