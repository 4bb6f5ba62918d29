import type {View} from 'react-native'
import type {AnimatedRef} from 'react-native-reanimated'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import type {WindowRect} from '@/lib/media/window-rect'
import type {Stay} from '@/lib/stays/stay'

/** A stay whose room is shown over the page. */
export interface RoomView {
  stay: Stay
  /** The picture that it grows out of, as it stood then, and the view that tells where it is by now. */
  from: WindowRect
  fromRef?: AnimatedRef<View>
  /** The room is chosen. Without it, it can only be looked at. */
  onTake?: (stay: Stay) => void
}

interface Shown {
  view: RoomView | null
  /** It flies back to its tile. */
  leaving: boolean
}

const GONE: Shown = {view: null, leaving: false}
const store = createStore(GONE, 'always')

export const openRoomView = (view: RoomView) => store.set({view, leaving: false})

export function closeRoomView() {
  const {view, leaving} = store.get()
  if (view && !leaving) store.set({view, leaving: true})
}

/** The overlay calls it once its exit has played. */
export const roomViewGone = () => store.set(GONE)

export const useRoomView = () => store.useValue(({view}) => view)
export const useRoomViewLeaving = () => store.useValue(({leaving}) => leaving)
/** Whether this stay's room is the one that is out of its tile. */
export const useRoomOut = (stayId: string) => store.useValue(({view}) => view?.stay.id === stayId)

registerAccountReset('room view', roomViewGone)
