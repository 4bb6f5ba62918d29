import {useLingui} from '@lingui/react/macro'
import {StackActions} from '@react-navigation/native'
import {SheetGroup, SheetRow} from '@/components/MirvakSheet'
import {useHaptics} from '@/state/preferences/useHaptics'
import {navigate, navigationRef} from '@/state/shell/navigation/ref'
import {routeOf} from '@/state/shell/routes/table'
import {
  type StudioStoreOption,
  setStoreDid,
  useStudioStores,
  useVisibleRooms,
} from '@/state/studio/rooms/stores'
import {roomSurvivesStore} from '@/state/studio/rooms/table'
import {ROOM_ICONS} from './icons'

interface Props {
  /** Something was chosen. */
  onDone: () => void
}

/** The studio's rooms, of which the one on screen is marked. */
export function RoomSwitcher({onDone}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const rooms = useVisibleRooms()
  const here = navigationRef.getCurrentRoute()?.name
  const row = ({key, route}: (typeof rooms)[number]) => (
    <SheetRow
      key={key}
      testID={`room-${key}`}
      icon={ROOM_ICONS[key]}
      label={t(routeOf(route)!.title)}
      checked={route === here ? true : undefined}
      chevron={false}
      onPress={() => {
        haptic('Light')
        onDone()
        if (route !== here) navigate(route as 'OrdersHub')
      }}
    />
  )
  return (
    <>
      <SheetGroup>{rooms.filter(({footer}) => !footer).map(row)}</SheetGroup>
      <SheetGroup>{rooms.filter(({footer}) => footer).map(row)}</SheetGroup>
    </>
  )
}

/** Goes to work for a store. A room that is closed to the user there makes way for its bookings. */
function switchTo(store: StudioStoreOption) {
  setStoreDid(store.storeDid)
  const here = navigationRef.getCurrentRoute()?.name ?? ''
  if (store.isOwn || roomSurvivesStore(here, store)) return
  // The seat's own first screen stays.
  if (here === 'ShopHome') navigate('BookingsHub')
  else navigationRef.dispatch(StackActions.replace('BookingsHub'))
}

/** The stores that the user can work on. */
export function StoreSwitcherList({onDone}: Props) {
  const haptic = useHaptics()
  const {options, activeStoreDid} = useStudioStores()
  return (
    <SheetGroup>
      {options.map(store => (
        <SheetRow
          key={store.storeDid}
          testID={`store-${store.storeDid}`}
          label={store.label}
          note={store.subtitle}
          checked={store.storeDid === activeStoreDid}
          onPress={() => {
            haptic('Light')
            onDone()
            if (store.storeDid !== activeStoreDid) switchTo(store)
          }}
        />
      ))}
    </SheetGroup>
  )
}
