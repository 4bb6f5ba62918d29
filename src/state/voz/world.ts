/*
 * Keeps the chosen world and its room in memory for the views, and in storage for the next launch.
 * The first one to ask makes the store from the stored record, which in the games edition also
 * moves a kept world on by one. Later changes write a whole choice to both places.
 */
import {createStore, type Store} from '@/base/store'
import {isRecord} from '@/base/values'
import {IS_GAMES_APP} from '@/env'
import {
  CUSHION_IDS,
  LANTERN_IDS,
  RUG_IDS,
  TEA_IDS,
  WORLD_IDS,
  type WorldId,
} from '@/lib/voz/look/look'
import {FIRST_ROOM, type RoomChoice, type WorldChoice} from '@/lib/voz/look/room'
import {Storage} from '@/storage'

/** The place in which the board lies, and what the player has put there. */
export type SigWorldChoice = WorldChoice

export const DEFAULT_SIG_WORLD: SigWorldChoice = {world: 'khaima', room: FIRST_ROOM}

const storage = new Storage({id: 'mirvak_sig_world'})
const CHOICE = ['choice']

/**
 * After the last world comes the first: with 4 worlds, index 3 gives (3 + 1) % 4 = 0.
 */
export const nextSigWorld = (world: WorldId): WorldId =>
  WORLD_IDS[(WORLD_IDS.indexOf(world) + 1) % WORLD_IDS.length]

/**
 * Gives the id out of the list itself, so an unchecked value gets its type without a cast.
 */
const known = <Id extends string>(ids: readonly Id[], value: unknown, otherwise: Id): Id =>
  ids.find(id => id === value) ?? otherwise

function readVozWorld(raw: unknown): SigWorldChoice {
  const {world, room: kept} = isRecord(raw) ? raw : {}
  const room = isRecord(kept) ? kept : {}
  // Things fall back one by one: with the rug 'gone' and the tea 'silver', only the rug returns to
  // the first room's.
  const first = DEFAULT_SIG_WORLD.room
  return {
    world: known(WORLD_IDS, world, DEFAULT_SIG_WORLD.world),
    room: {
      rug: known(RUG_IDS, room.rug, first.rug),
      cushion: known(CUSHION_IDS, room.cushion, first.cushion),
      tea: known(TEA_IDS, room.tea, first.tea),
      lantern: known(LANTERN_IDS, room.lantern, first.lantern),
    },
  }
}

/** The games edition opens in another world each time. */
export function launchWorld(raw: unknown, gamesApp = IS_GAMES_APP): SigWorldChoice {
  const choice = readVozWorld(raw)
  // Only a world that was really stored is moved on. Without this, a first launch would skip the
  // default and open in the one after it.
  const isKept = isRecord(raw) && raw.world === choice.world
  return gamesApp && isKept ? {...choice, world: nextSigWorld(choice.world)} : choice
}

/** Read when the first one asks, for that is the launch. */
let kept: Store<SigWorldChoice> | undefined

function current() {
  if (!kept) {
    kept = createStore(launchWorld(storage.get(CHOICE)))
    // Written at once, so that the next launch moves on from here even if the player changes
    // nothing.
    if (IS_GAMES_APP) storage.set(CHOICE, kept.get())
  }
  return kept
}

/**
 * Whoever calls this has read the current choice before, so the store is already made. Were it
 * made after the write here, the games edition would take the new choice for a kept one and store
 * the world after it.
 */
function change(choice: SigWorldChoice) {
  storage.set(CHOICE, choice)
  current().set(choice)
}

export const getSigWorld = () => current().get()
export const useSigWorld = (): SigWorldChoice => current().useValue()

export const setSigWorld = (world: WorldId) => change({...getSigWorld(), world})

export function setSigRoom(items: Partial<RoomChoice>) {
  const {world, room} = getSigWorld()
  change({world, room: {...room, ...items}})
}
