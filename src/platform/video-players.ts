import {useEffect, useState, useSyncExternalStore} from 'react'
import {withFilmRoom} from './film-room'
import {createVideoPlayer, type VideoPlayer} from './video-player'

type Players = readonly VideoPlayer[]
type Give = (players: Players | undefined) => void

/** How a player comes, and how it is left for the next one. */
function clear(player: VideoPlayer) {
  player.rest()
  Object.assign(player, {loop: false, muted: false, volume: 1, playbackRate: 1})
}

/**
 * Players that are made once and lent: phones can show few films at a time. Who finds none waits for
 * one. Where the latest goes first, it gets what the one before had, which has it back afterwards.
 */
export function createLoans(sets: number, size: number, isLatestFirst = false) {
  const idle: Players[] = []
  let made = 0
  const asking: {give: Give; players?: Players}[] = []

  function take(): Players | undefined {
    if (!idle.length && made < sets) {
      made++
      return Array.from({length: size}, createVideoPlayer)
    }
    const players = idle.pop()
    for (const player of players ?? []) player.wake()
    return players
  }

  function takeBack(from: (typeof asking)[number]) {
    if (!from.players) return
    from.players.forEach(clear)
    idle.push(from.players)
    from.players = undefined
  }

  function handOut() {
    const next = isLatestFirst ? asking.at(-1) : asking.find(({players}) => !players)
    if (!next || next.players) return
    const before = isLatestFirst ? asking.find(({players}) => players) : undefined
    if (before) {
      takeBack(before)
      before.give(undefined)
    }
    next.players = take()
    if (next.players) next.give(next.players)
  }

  /** `give` gets the players, perhaps later, or undefined when another one needs them. Gives them back. */
  return (give: Give) => {
    const own: (typeof asking)[number] = {give}
    asking.push(own)
    handOut()
    return () => {
      asking.splice(asking.indexOf(own), 1)
      takeBack(own)
      handOut()
    }
  }
}

/** Five are as many as a phone decodes without trouble. */
const borrowOne = createLoans(2, 1)
const borrowThree = createLoans(1, 3, true)

function useLoan(borrow: typeof borrowOne, isWanted: boolean) {
  const [players, setPlayers] = useState<Players>()
  useEffect(() => {
    if (!isWanted) return
    let isOver = false
    let giveBack = () => {}
    withFilmRoom(() => {
      if (!isOver) giveBack = borrow(setPlayers)
    })
    return () => {
      isOver = true
      giveBack()
      setPlayers(undefined)
    }
  }, [borrow, isWanted])
  return isWanted ? players : undefined
}

/** A player of the view's own while it wants one. Until one is free, there is none. */
export const useVideoPlayer = (isWanted: boolean): VideoPlayer | undefined =>
  useLoan(borrowOne, isWanted)?.[0]

/** The three players of the full-screen feed. The one that asked last has them. */
export const useFeedPlayers = (isWanted: boolean): Players | undefined =>
  useLoan(borrowThree, isWanted)

/** What a player tells of itself, followed by a view. */
export function useVideoStatus(player: VideoPlayer | undefined) {
  return useSyncExternalStore(
    changed => {
      const listener = player?.addListener('statusChange', changed)
      return () => listener?.remove()
    },
    () => player?.status ?? 'idle',
  )
}

export function useIsVideoPlaying(player: VideoPlayer | undefined) {
  return useSyncExternalStore(
    changed => {
      const listener = player?.addListener('playingChange', changed)
      return () => listener?.remove()
    },
    () => player?.playing ?? false,
  )
}
