import {createStore} from '@/base/store'

/** What the mini player of a talk takes above the bottom bar. */
export const SPACE_PLAYER_ROOM = 64

/** The talk tells when it stands there. */
export const spacePlayerRoom = createStore(0)

export const useSpacePlayerRoom = () => spacePlayerRoom.useValue()
