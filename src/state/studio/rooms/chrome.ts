import {useNavigation} from '@react-navigation/native'
import {type ReactNode, useEffect, useEffectEvent, useState} from 'react'
import {useAnimatedReaction} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {createStore} from '@/base/store'
import {useShellLayout} from '@/state/shell/bar-metrics/shell-layout'
import {catchSecondTap} from '@/state/shell/layers'
import {useOneWorld} from '@/state/shell/preferences/one-world'
import {setSpineSearchContext} from '@/state/shell/spine/context'
import {useInFront, useIsOpenInFront} from './tab-focus'

/** What a screen of the studio leaves to the bar. */
export interface RoomChrome {
  actions: ReactNode
  wide: ReactNode
  back: () => void
}

const registered = createStore<ReadonlyMap<string, RoomChrome>>(new Map())

function register(owner: string, chrome: RoomChrome | null) {
  registered.set(now => {
    const next = new Map(now)
    next.delete(owner)
    return chrome ? next.set(owner, chrome) : next
  })
}

/** Of several, the one that came last. */
export const useRoomChrome = () => registered.useValue(all => [...all.values()].at(-1))

let rooms = 0
let pages = 0
const newRoom = () => `room-${++rooms}`
const newPage = () => `page-${++pages}`

function useChrome(
  newOwner: () => string,
  enabled: boolean,
  actions: ReactNode,
  onBack?: () => void,
) {
  const [owner] = useState(newOwner)
  const isInFront = useInFront()
  const navigation = useNavigation()
  useEffect(() => {
    if (!enabled || !isInFront) return
    const goBack = () => {
      // The next screen has its way back in the same place.
      catchSecondTap()
      navigation.goBack()
    }
    register(owner, {actions, wide: null, back: onBack ?? goBack})
    return () => register(owner, null)
  }, [owner, enabled, isInFront, actions, onBack, navigation])
}

/** The studio's screens then leave their headers, and what the bar offers in their place, out. */
export const useRoomsBarEnabled = () => useOneWorld().rooms

/**
 * Hands a screen's way back and its actions to the bar. Give it the same `actions` until they change.
 *
 * @param onBack Takes the way back while something of the screen's own is open.
 */
export function useStandaloneRoomChrome(actions: ReactNode, onBack?: () => void): boolean {
  const isOn = useRoomsBarEnabled()
  useChrome(newRoom, isOn, actions, onBack)
  return isOn
}

/** The same for a page that decides by itself. The app's own road is `useStandaloneRoomChrome`. */
export function usePageChrome(enabled: boolean, actions: ReactNode) {
  useChrome(newPage, enabled, actions)
}

/**
 * What a screen's content leaves free at its foot for the bar. The app's own road is `useBottomBarOffset`,
 * which knows the bar's height.
 */
export function useRoomsBarInset(): number {
  const isOn = useRoomsBarEnabled()
  const {footerHeight} = useShellLayout()
  const [height, setHeight] = useState(() => Math.round(footerHeight.get()))
  useAnimatedReaction(
    () => Math.round(footerHeight.get()),
    (now, before) => {
      if (now !== before) scheduleOnRN(setHeight, now)
    },
  )
  return isOn ? height : 0
}

interface RoomSearch {
  open: boolean
  query: string
  placeholder: string
  onQueryChange: (query: string) => void
  onClose: () => void
}

/** Puts a screen's own search into the bar while it is open. */
export function useRoomSearchInBar({open, placeholder, ...search}: RoomSearch): boolean {
  const isOn = useRoomsBarEnabled()
  const isShown = useIsOpenInFront(isOn && open)
  const onQueryChange = useEffectEvent((query: string) => search.onQueryChange(query))
  const onClose = useEffectEvent(() => search.onClose())
  useEffect(() => {
    if (!isShown) return
    setSpineSearchContext({
      kind: 'room',
      placeholder,
      query: search.query,
      autoFocus: true,
      onQueryChange: query => onQueryChange(query),
      onClearQuery: () => onQueryChange(''),
      onClose: () => onClose(),
    })
    return () => setSpineSearchContext(null)
  }, [isShown, placeholder])
  return isOn
}
