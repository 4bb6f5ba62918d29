import {createStore, type Store} from '@/base/store'
import type {VideoPlayer} from '@/platform/video-player'
import type {Assignment} from './items'

interface Wanted {
  assignments: readonly Assignment[]
  /** The one that may play. */
  activeSlot: number | null
  /** Not even that one plays. */
  suppressPlayback: boolean
}

interface SlotState {
  url: string | undefined
  /** From then on it stays so: a video that waits for more of itself is there all the same. */
  ready: boolean
  failed: boolean
}

/** Where the watched video was when its player was taken away. */
export interface LeftOff {
  url?: string
  seconds?: number
}

/** The three players of a feed, each with a stream near the page in front. */
export interface PlayerPool {
  players: readonly VideoPlayer[]
  slots: readonly Store<SlotState>[]
  sync(wanted: Wanted): void
  /** Asks anew for a stream that could not be had. */
  reload(slot: number): void
  /** The players go to another feed. */
  release(): void
}

export function createPlayerPool(players: readonly VideoPlayer[], leftOff: LeftOff): PlayerPool {
  let active: VideoPlayer | undefined
  const slots = players.map(() =>
    createStore<SlotState>({url: undefined, ready: false, failed: false}),
  )
  const listeners = players.flatMap((player, slot) => [
    player.addListener('timeUpdate', ({currentTime}) => {
      if (player === active && player.uri)
        Object.assign(leftOff, {url: player.uri, seconds: currentTime})
    }),
    player.addListener('statusChange', ({status}) => {
      if (status === 'readyToPlay') slots[slot].set(now => ({...now, ready: true, failed: false}))
      if (status === 'error') slots[slot].set(now => ({...now, ready: false, failed: true}))
    }),
  ])

  function load(slot: number, url: string | undefined) {
    const player = players[slot]
    slots[slot].set({url, ready: false, failed: false})
    player.replace(url)
    player.loop = true
    if (url && url === leftOff.url && leftOff.seconds) player.currentTime = leftOff.seconds
  }

  return {
    players,
    slots,
    sync({assignments, activeSlot, suppressPlayback}) {
      const next = activeSlot === null ? undefined : players[activeSlot]
      players.forEach((player, slot) => {
        const url = assignments.find(held => held.slot === slot)?.url
        if (player !== next) player.pause()
        const {url: held, failed} = slots[slot].get()
        // It may have failed in a tunnel, before anybody came to it.
        const isAgain = failed && player === next && player !== active
        if (held !== url || isAgain) load(slot, url)
        // What was watched begins anew when one comes back to it.
        else if (player === active && next && next !== player) player.currentTime = 0
      })
      if (!next) return
      active = next
      if (suppressPlayback) next.pause()
      // A phone says for a moment that what was just paused still plays.
      else next.play()
    },
    reload(slot) {
      load(slot, slots[slot].get().url)
      if (players[slot] === active) players[slot].play()
    },
    release() {
      for (const listener of listeners) listener.remove()
    },
  }
}

const EMPTY = createStore<SlotState>({url: undefined, ready: false, failed: false})

/** What a slot holds, and whether that can play. */
export const useSlotState = (pool: PlayerPool | undefined, slot: number) =>
  (pool?.slots[slot] ?? EMPTY).useValue()
