import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {createStore, useStore} from '@/base/store'
import type {SigState} from '@/lib/voz/engine/types'
import {useSigDriver} from '../driver/useSigDriver'
import {useSigSettings} from '../settings'
import {type HostedSigGame, keepHostedGame} from './game'
import type {HostedLine} from './line'
import {type GuestWord, readGuest, stepWord} from './wire'

interface Options {
  game: HostedSigGame
  line: HostedLine
  /** Under which the match is kept on this phone. */
  code: string | undefined
  /** Another one: somebody has to be told how things stand. */
  presence: string
  inFront: boolean
}

/** Runs a match on this phone for everybody who plays it, and tells them of each step. */
export function useHostedGame(options: Options) {
  const {game, line, code, presence, inFront} = options
  const {key, initial, names, avatars, salt, seqBase} = game
  const {me, isUp, onData} = line
  const {level, autoThrow, autoMove, pieces} = useSigSettings()
  const [people] = useState(() => createStore({dids: game.dids, held: game.held}))
  const {dids, held} = useStore(people)
  const [isShowing, setShowing] = useState(false)
  const seq = useRef(seqBase)
  /** Made on another phone while this one still shows the step before. */
  const early = useRef<Extract<GuestWord, {kind: 'act'}>>(undefined)

  const keep = (state: SigState) => {
    if (!code) return
    const record = {key, names, avatars, salt, ...people.get()}
    keepHostedGame(code, {...record, state, seq: seq.current})
  }
  const {state, feed, act, restart} = useSigDriver({
    initial,
    seqBase,
    level,
    autoThrow,
    autoMove,
    isShowing,
    inFront,
    ready: true,
    isElsewhere: seat => dids[seat] !== me,
    onStep: next => {
      seq.current++
      setShowing(true)
      keep(next)
    },
  })
  const keepFirst = useEffectEvent(() => keep(state))
  useEffect(() => keepFirst(), [])

  const tell = useEffectEvent(() => {
    if (isUp) line.send(stepWord({key, names, avatars, salt, dids, held}, state, feed, pieces))
  })
  useEffect(() => tell(), [feed, dids, presence, isUp])

  /** Hands seats to the house, or back to those who had them. */
  const handOver = (seats: readonly number[], isHouse: boolean) => {
    const now = people.get()
    const change = <T>(list: readonly T[], of: (at: number) => T) =>
      list.map((value, at) => (seats.includes(at) ? of(at) : value))
    people.set({
      dids: change(now.dids, at => (isHouse ? null : now.held[at])),
      held: change(now.held, at => (isHouse ? now.dids[at] : null)),
    })
    restart({...state, seats: change(state.seats, at => ({...state.seats[at], house: isHouse}))})
  }
  const isCurrent = (word: Extract<GuestWord, {kind: 'act'}>) =>
    word.key === key && word.seq === feed.seq
  const take = useEffectEvent((data: unknown, from: string) => {
    const word = readGuest(data)
    // Whoever comes back to the table has their seat again.
    const mine = held.flatMap((did, at) => (did === from ? at : []))
    if (word?.kind === 'ask' && mine.length && state.phase !== 'over') handOver(mine, false)
    if (word?.kind !== 'act' || !isCurrent(word) || dids[word.action.seat] !== from) return
    if (isShowing) early.current = word
    else act(word.action)
  })
  useEffect(() => onData((data, from) => take(data, from)), [onData])

  return {
    state,
    feed,
    dids,
    held,
    isShowing,
    act,
    houseTakes: (seats: readonly number[]) => handOver(seats, true),
    settle() {
      setShowing(false)
      const word = early.current
      early.current = undefined
      if (word && isCurrent(word)) act(word.action)
    },
  }
}
