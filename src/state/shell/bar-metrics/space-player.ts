import {createStore} from '@/base/store'

/** What the mini player of a talk takes above the bottom bar. */
export const SPACE_PLAYER_ROOM = 64

/** The talk tells when it stands there. */
export const spacePlayerRoom = createStore(0)

export const useSpacePlayerRoom = () => spacePlayerRoom.useValue()

/** What stands for a talk or live in the sky above a panel. */
export const SPACE_DROP = {TOP: 2, HEIGHT: 44}
const DROP_SKY = SPACE_DROP.TOP + SPACE_DROP.HEIGHT + 10

/** What a panel leaves free under the status bar for a talk or live that goes on behind it. */
export const useDropSky = () => (useSpacePlayerRoom() ? DROP_SKY : 0)
