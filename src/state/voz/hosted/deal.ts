import {newSigGame} from '@/lib/voz/engine/engine'
import type {SigSeat} from '@/lib/voz/engine/types'
import {dealTable, type HouseCounts, type Sides} from '@/lib/voz/hosted/sides'
import {pickHouseNames} from '@/lib/voz/words/house-names'
import {getSigSettings} from '../settings'
import {freshSalt, type HostedSigGame} from './game'

/** Somebody who sits down. */
export interface Sitting {
  did: string
  name: string
  avatar: string | null
}

/** How the host's phone writes names. */
interface Script {
  arabic: boolean
  /** Whoever has no name. */
  player: string
}

const either = () => (Math.random() < 0.5 ? 0 : 1)

/** `people` stands by seat; null is the house. */
function begun(
  seats: SigSeat[],
  people: (Sitting | null)[],
  first: number,
  {arabic, player}: Script,
): HostedSigGame {
  const {preset, openStart} = getSigSettings()
  const house = pickHouseNames(people.filter(one => !one).length, arabic)
  return {
    key: Date.now(),
    initial: newSigGame({preset, rules: {openStart}, seats, first}),
    names: people.map(one => (one ? one.name || player : (house.shift() ?? player))),
    dids: people.map(one => one?.did ?? null),
    held: people.map(() => null),
    avatars: people.map(one => one?.avatar ?? null),
    seqBase: 0,
    salt: freshSalt(),
  }
}

/** Deals to both sides of a room. `host` is who they are on this phone. */
export function dealRoom(sides: Sides, house: HouseCounts, host: Sitting, script: Script) {
  const {seats, people, firstOf} = dealTable(sides, house)
  const sitting = people.map(one => (one?.did === host.did ? host : one))
  return begun(seats, sitting, firstOf[either()], script)
}

/** Deals to the host of a live and to their guest; without one, the house plays. */
export function dealLive(host: Sitting, guest: Sitting | null, script: Script) {
  const seats: SigSeat[] = [
    {team: 0, house: false},
    {team: 1, house: !guest},
  ]
  return begun(seats, [host, guest], either(), script)
}
