import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {useSession} from '@/state/session'
import type {RouteName} from '../routes/table'
import {canOpen} from '../routes/v1'

/** A room of the studio; its route gives it its name. */
export interface StudioRoom {
  key: string
  route: RouteName
  staffOnly?: true
}

const STUDIO_ROOMS: readonly StudioRoom[] = [
  {key: 'bookings', route: 'BookingsHub'},
  {key: 'catalog', route: 'ProductsHub'},
  {key: 'orders', route: 'OrdersHub'},
  {key: 'money', route: 'MoneyHub'},
  {key: 'store-settings', route: 'StoreSettingsHub'},
  {key: 'my-availability', route: 'MyAvailability', staffOnly: true},
]
/** All that staff see at a store that is not their own. */
const AT_OTHER_STORE = ['my-availability', 'bookings']

export interface StudioStore {
  storeDid: string
  label: string
  subtitle: string
}

/** The stores that the user can work in, and what they are there. */
export interface StudioStores {
  options: readonly StudioStore[]
  activeStoreDid?: string
  isStaffAtOtherStore: boolean
  hasAnyMembership: boolean
  setStoreDid: (did: string) => void
}

const OWN_ONLY: StudioStores = {
  options: [],
  isStaffAtOtherStore: false,
  hasAnyMembership: false,
  setStoreDid() {},
}
const stores = createStore(OWN_ONLY)

/** The studio keeps it up to date. */
export const setStudioStores = (next: StudioStores) => stores.set(next)
export const useStudioStores = () => stores.useValue()

/** The store that the studio works on: the user's own one, or one where they are staff. */
export function useActiveStudioStore(): {storeDid?: string; isOwn: boolean} {
  const {activeStoreDid, isStaffAtOtherStore} = useStudioStores()
  const {currentAccount} = useSession()
  return {storeDid: activeStoreDid ?? currentAccount?.did, isOwn: !isStaffAtOtherStore}
}
registerAccountReset('studio stores', () => stores.set(OWN_ONLY))

export function visibleRooms({
  isStaffAtOtherStore,
  hasAnyMembership,
}: Pick<StudioStores, 'isStaffAtOtherStore' | 'hasAnyMembership'>): readonly StudioRoom[] {
  const open = STUDIO_ROOMS.filter(({route}) => canOpen(route))
  if (isStaffAtOtherStore) return open.filter(({key}) => AT_OTHER_STORE.includes(key))
  return open.filter(({staffOnly}) => !staffOnly || hasAnyMembership)
}

/** The studio's rooms that the user may see. */
export const useVisibleRooms = () => visibleRooms(useStudioStores())

const picker = createStore(false)
/** Opens the list of stores, of which the user chooses the one to work in. */
export const openSpineStores = () => picker.set(true)
export const closeSpineStores = () => picker.set(false)
export const useSpineStoresOpen = () => picker.useValue()
registerAccountReset('stores picker', closeSpineStores)
