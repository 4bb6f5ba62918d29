import type {ComponentType} from 'react'
import {late} from '@/components/late'
import type {LiveSeats} from '@/lib/games/live-table/seats'
import type {LiveGame} from '@/lib/live/api/streaming/streams'
import type {RoomPiece} from './room'

export interface StageProps extends RoomPiece {
  /** Where the table may lie, between head and foot. */
  box: {width: number; height: number}
  onSeats: (seats: LiveSeats) => void
}

/** The games whose table can stand in a live, each loaded when one opens. */
export const STAGES: Partial<Record<LiveGame, ComponentType<StageProps>>> = {
  sig: late(() => import('./VozStage'), 'VozStage'),
  mariass: late(() => import('./CardStages'), 'MariassStage'),
  ronda: late(() => import('./CardStages'), 'RondaStage'),
}
