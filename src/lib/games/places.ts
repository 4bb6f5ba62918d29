import type {GameId} from './hub'
import {gameOfRoom, type OpenRoomEntry} from './open-rooms'

export type PlaceKind =
  'sandCircle' | 'tent' | 'tea' | 'fire' | 'well' | 'souk' | 'caravanserai' | 'pillars' | 'emirCamp'

/** A point of the ground: x to the right, z towards the one who looks. The camp lies around 0. */
export interface Spot {
  x: number
  z: number
}

export interface Place {
  id: string
  kind: PlaceKind
  at: Spot
  /** How far it reaches. */
  radius: number
  /** Where it looks. */
  heading?: number
}

export const PLACES: readonly Place[] = [
  {id: 'camp.circle', kind: 'sandCircle', at: {x: 14, z: 6}, radius: 7},
  {id: 'camp.tent', kind: 'tent', at: {x: -10, z: -4}, radius: 6, heading: 0.4},
  {id: 'camp.tea', kind: 'tea', at: {x: -4, z: 8}, radius: 4},
  {id: 'camp.fire', kind: 'fire', at: {x: 4, z: 18}, radius: 6},
  {id: 'well', kind: 'well', at: {x: -220, z: 160}, radius: 10},
  {id: 'atar.souk', kind: 'souk', at: {x: -560, z: 420}, radius: 14},
  {id: 'atar.caravanserai', kind: 'caravanserai', at: {x: -610, z: 350}, radius: 12},
  {id: 'dhar.pillars', kind: 'pillars', at: {x: 240, z: -690}, radius: 18},
  {id: 'emir.camp', kind: 'emirCamp', at: {x: 380, z: 260}, radius: 24},
]

export const placeById = (id: string): Place | undefined => PLACES.find(place => place.id === id)

/** What goes on now, by the ids of the places that it makes. */
export type Gatherings = ReadonlyMap<string, OpenRoomEntry>

const GATHERING = 'g:'

export const gatheringId = ({key}: Pick<OpenRoomEntry, 'key'>) => GATHERING + key

export const isGathering = (id: string) => id.startsWith(GATHERING)

const GAMES: Partial<Record<PlaceKind, GameId>> = {
  sandCircle: 'sig',
  tent: 'mariass',
  caravanserai: 'ronda',
}

/** The game that is played at a place. */
export function gameAt(id: string, gatherings: Gatherings): GameId | undefined {
  if (isGathering(id)) {
    const entry = gatherings.get(id)
    return entry && gameOfRoom(entry)
  }
  const place = placeById(id)
  return place && GAMES[place.kind]
}

const FIRE = PLACES[3].at
const SEATS = {columns: 3, rows: 4, apart: 8.6, bend: 3.4, first: 9.5, next: 7}

/** How many gatherings have a place at the fire. */
export const GATHERINGS_SHOWN = SEATS.columns * SEATS.rows

/**
 * Where gatherings sit: on the near side of the fire, row behind row, the first one in the middle. A larger
 * `spread` sets them further apart.
 */
export function gatheringSpot(index: number, spread = 1): Spot {
  const {columns, apart, bend, first, next} = SEATS
  const side = [0, -1, 1][index % columns]
  const row = Math.floor(index / columns)
  // The ends of a row bend around the fire, and so no name lies under a face.
  const near = first + (row * next - Math.abs(side) * bend) * spread
  return {x: FIRE.x + side * apart * spread, z: FIRE.z + near}
}
