import {activeSpace} from '@/state/talks/space'

/** What the mini player of a talk takes above the bottom bar. */
export const SPACE_PLAYER_ROOM = 64

export const useSpacePlayerRoom = () =>
  activeSpace.useValue(({space, isMinimized}) => (space && isMinimized ? SPACE_PLAYER_ROOM : 0))
