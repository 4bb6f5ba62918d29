import {createStore} from '@/base/store'

/** What the pill of the library's voice takes above the bottom bar, with the gap below it. */
export const LISTEN_PILL_ROOM = 54

/** The pill tells when it stands there. */
export const listenPillRoom = createStore(0)

export const useListenPillRoom = () => listenPillRoom.useValue()
