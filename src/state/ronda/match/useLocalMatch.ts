/*
 * Runs a match on this phone and writes down what comes of it. The hook hands a new or saved state
 * to a `RondaTable`, which reports each step through `onStep`. From there feats go to the record
 * and the state to the save, and a finished match is also counted as a result. The view is drawn
 * from the table's own store.
 */
import {useEffect, useState} from 'react'
import {useStore} from '@/base/store'
import {anySeed} from '@/lib/games/random'
import {newMatch} from '@/lib/ronda/engine'
import {RondaTable} from '@/lib/ronda/match/local'
import {sideOf} from '@/lib/ronda/seats'
import type {RondaEvent, RondaState} from '@/lib/ronda/types'
import {viewFor} from '@/lib/ronda/view'
import {noteLocalResult} from '@/state/games/purse/outbox'
import {notePlay} from '@/state/games/stats'
import {recordMatchEnd, updateRecord} from '../record'
import {saveMatch} from '../saved'
import {MODE_PLAYERS, type RondaSettings, rulesFrom} from '../settings'
import {tally} from './tally'

const ME = 0

/** A new match, with a dealer whom the lot names. */
export function startState(settings: RondaSettings, random = Math.random): RondaState {
  // `random()` stays below 1, so the seats run from 0 to players - 1: 0.99 × 3 = 2.97 names seat
  // 2.
  const dealer = Math.floor(random() * MODE_PLAYERS[settings.mode])
  return newMatch(rulesFrom(settings), anySeed(), dealer).state
}

interface Input {
  initial: RondaState
  names: string[]
  settings: RondaSettings
  resumed: boolean
}

/** A match against the house, kept with each step. */
export function useLocalMatch({initial, names, settings, resumed}: Input) {
  // Made once per mount: later changes of the arguments don't reach the table, so another match
  // needs another mount.
  const [table] = useState(() => {
    const onStep = (state: RondaState, events: readonly RondaEvent[]) => {
      const {rules, phase, winner, seed} = state
      updateRecord(record => tally(record, events, rules))
      const isOver = phase === 'matchOver'
      // A finished match must leave no save, or `abandonSaved` could count it a second time, as a
      // loss.
      saveMatch(isOver ? null : {state, names, settings, savedAt: Date.now()})
      if (!isOver) return
      const won = winner === sideOf(ME, rules.players)
      recordMatchEnd(rules.players, won)
      notePlay('ronda')
      noteLocalResult('ronda', won, seed)
    }
    return new RondaTable(initial, {level: settings.level, resumed, onStep})
  })
  useEffect(() => {
    table.start()
    return () => table.stop()
  }, [table])
  const match = useStore(table.store)
  const {play, playAs, next} = table
  return {...match, view: viewFor(match.state, ME), play, playAs, next}
}

export type RondaDriver = ReturnType<typeof useLocalMatch>
