/*
 * Keeps what a live room knows of its battle. battleAfter makes the next state from the former one
 * and a single frame, and useBattleEvents subscribes to the battle messages and runs each through
 * it. Values in frames are not typed, so ids, numbers and dates are converted or bounded on their
 * way into the state. The start message has to come before the scores, because it settles which
 * side this room is on.
 */
import {useEffect, useState} from 'react'
import {asWritten} from '@/base/values'
import {backendNow} from '@/lib/api/mirvak/clock'
import type {Frame} from '@/lib/live/streaming/SignalingClient'

/** Another host's challenge, which waits for an answer. */
export interface BattleAsk {
  battleId: string
  fromStreamId: string
  fromDid: string | null
  seconds: number
}

export interface BattleState {
  phase: 'none' | 'on' | 'over'
  ask: BattleAsk | null
  battleId: string
  theirStreamId: string
  /** Known once the two rooms are joined. */
  theirDid: string | null
  mine: number
  theirs: number
  since: number
  until: number | null
  /** Nothing for a draw. */
  won: boolean | null
}

export const NO_BATTLE: BattleState = {
  phase: 'none',
  ask: null,
  battleId: '',
  theirStreamId: '',
  theirDid: null,
  mine: 0,
  theirs: 0,
  since: 0,
  until: null,
  won: null,
}

const ROUND_SECONDS = 60

/**
 * Strings, NaN and Infinity count as missing, so '10' gives the fallback, too.
 */
const numberOf = (value: unknown, otherwise: number) =>
  typeof value === 'number' && Number.isFinite(value) ? value : otherwise

/** Another host's phone says when a battle began and how long it lasts: a day off is no battle, and in the end no date. */
const MOST_SECONDS = 86_400
/**
 * Keeps the result between 0 and a day: -5 becomes 0, and 1e300 becomes 86,400.
 */
const secondsOf = (value: unknown, otherwise: number) =>
  Math.min(Math.max(numberOf(value, otherwise), 0), MOST_SECONDS)

function startOf(startedAt: unknown) {
  const now = backendNow()
  const start = typeof startedAt === 'string' ? Date.parse(startedAt) : Number.NaN
  // A date that can't be parsed is NaN, and no comparison with NaN is true, so it ends at now like
  // one that is too far off.
  return Math.abs(start - now) < MOST_SECONDS * 1000 ? start : now
}

interface Room {
  streamId: string
  isHost: boolean
}

/** Whose side this room is on, which the scores don't say. */
interface Known extends BattleState {
  isChallenger?: boolean
}

/** What a room knows of its battle after one more message. */
export function battleAfter(state: Known, frame: Frame, {streamId, isHost}: Room): Known {
  const battleId = asWritten(frame.battleId)
  const scores = () => {
    const challenger = frame.challengerScore
    const opponent = frame.opponentScore
    // With 10 for the challenger and 4 for the opponent, the challenger's room gets mine 10 and
    // theirs 4, the other room the reverse. A score that is missing keeps its last value.
    const [mine, theirs] = state.isChallenger ? [challenger, opponent] : [opponent, challenger]
    return {mine: numberOf(mine, state.mine), theirs: numberOf(theirs, state.theirs)}
  }
  switch (frame.type) {
    case 'battle-challenge': {
      const fromStreamId = asWritten(frame.challengerStreamId)
      // A room's own challenge can't be answered by itself, and viewers have nothing to answer.
      if (!isHost || !battleId || fromStreamId === streamId) return state
      const fromDid = asWritten(frame.challengerDid) || null
      const seconds = secondsOf(frame.roundDuration, ROUND_SECONDS)
      return {...state, ask: {battleId, fromStreamId, fromDid, seconds}}
    }
    case 'battle-declined':
      // Declining the battle the room is in clears everything; any other id can at most take away
      // the challenge that waits.
      if (battleId && battleId === state.battleId) return NO_BATTLE
      return state.ask && state.ask.battleId === battleId ? {...state, ask: null} : state
    case 'battle-started': {
      const isChallenger = asWritten(frame.challengerStreamId) === streamId
      const theirs = asWritten(isChallenger ? frame.opponentStreamId : frame.challengerStreamId)
      const since = startOf(frame.startedAt)
      // Scores and result of an earlier round are cleared, while an id that the frame lacks keeps
      // its former value. A round of 60 seconds ends at since + 60,000.
      return {
        ...state,
        phase: 'on',
        ask: null,
        isChallenger,
        mine: 0,
        theirs: 0,
        won: null,
        battleId: battleId || state.battleId,
        theirStreamId: theirs || state.theirStreamId,
        since,
        until: since + secondsOf(frame.roundDuration, ROUND_SECONDS) * 1000,
      }
    }
    case 'battle-score-update':
      return {...state, ...scores()}
    case 'battle-time-extended': {
      const added = secondsOf(frame.addedSeconds, 0) * 1000
      // Without a running round there is no end to move, so null stays null.
      return {...state, until: state.until === null ? null : state.until + added}
    }
    case 'battle-ended': {
      const winner = asWritten(frame.winnerStreamId)
      // isDraw outweighs a named winner, and an end without a winner counts as a draw.
      const won = frame.isDraw === true || !winner ? null : winner === streamId
      return {...state, ...scores(), phase: 'over', until: null, won}
    }
    case 'battle-pipe-ready':
      return {...state, theirDid: asWritten(frame.opponentDid) || state.theirDid}
    default:
      return state
  }
}

const TYPES = [
  'battle-challenge',
  'battle-declined',
  'battle-started',
  'battle-score-update',
  'battle-time-extended',
  'battle-ended',
  'battle-pipe-ready',
]

interface Options {
  on(type: string, handler: (frame: Frame) => void): () => void
  streamId: string | undefined
  isHost: boolean
  enabled: boolean
}

/** The battle that this room is in. */
export function useBattleEvents({on, streamId, isHost, enabled}: Options) {
  const [state, setState] = useState<Known>(NO_BATTLE)
  useEffect(() => {
    if (!enabled || !streamId) return
    const room = {streamId, isHost}
    // The updater form gives each frame the newest state, so several that arrive before a render
    // build on one another.
    const stops = TYPES.map(type =>
      on(type, frame => setState(before => battleAfter(before, frame, room))),
    )
    return () => {
      for (const stop of stops) stop()
    }
  }, [on, streamId, isHost, enabled])
  /** An answered challenge is gone at once. */
  const dropAsk = () => setState(before => ({...before, ask: null}))
  return {battle: state as BattleState, dropAsk}
}
