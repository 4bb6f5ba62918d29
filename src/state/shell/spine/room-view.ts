import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** A stay whose room is shown over the page, and whatever its opener adds (the tile it grew from). */
export interface RoomView {
  stay: {id: string}
  [more: string]: unknown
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
