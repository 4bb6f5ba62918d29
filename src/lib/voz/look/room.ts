import type {CushionId, LanternId, RugId, TeaId, WorldId} from './look'

/** What a player has furnished the scene with. */
export interface RoomChoice {
  rug: RugId
  cushion: CushionId
  tea: TeaId
  lantern: LanternId
}

export interface WorldChoice {
  world: WorldId
  room: RoomChoice
}

export const FIRST_ROOM: RoomChoice = {
  rug: 'zarbiya',
  cushion: 'saffron',
  tea: 'brass',
  lantern: 'brass',
}
