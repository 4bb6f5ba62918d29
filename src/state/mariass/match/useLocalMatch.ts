import {useEffect, useState} from 'react'
import {useStore} from '@/base/store'
import {anySeed} from '@/lib/games/random'
import {newMatch} from '@/lib/mariass/engine'
import {LocalTable} from '@/lib/mariass/match/local'
import {next, type Seat, teamOf} from '@/lib/mariass/seats'
import type {MariassEvent, MariassState} from '@/lib/mariass/types'
import {viewFor} from '@/lib/mariass/view'
import {noteLocalResult} from '@/state/games/purse/outbox'
import {notePlay} from '@/state/games/stats'
import {updateRecord} from '../record'
import {saveMatch} from '../saved'
import {type MariassSettings, rulesFrom} from '../settings'
import {tally} from './tally'

const ME: Seat = 0

/** A new match, with a dealer whom the lot names. */
export const startState = (settings: MariassSettings, random = Math.random): MariassState =>
  newMatch(rulesFrom(settings), anySeed(), Math.floor(random() * 4) as Seat).state

/** The partner plays fair: a gamble would be with the player's hand. */
const houseFor = (seat: Seat, {partner, rivals, emji, sly}: MariassSettings) =>
  seat === next(ME, 2) ? {level: partner} : {level: rivals, sly: emji && sly}

interface Input {
  initial: MariassState
  names: string[]
  settings: MariassSettings
}

/** A match against the house, kept with each step. */
export function useLocalMatch({initial, names, settings}: Input) {
  const [table] = useState(() => {
    const onStep = (state: MariassState, events: readonly MariassEvent[]) => {
      saveMatch({state, names, settings, savedAt: Date.now()})
      for (const event of events) {
        if (event.type === 'handOver') updateRecord(record => tally(record, event.result))
        if (event.type === 'matchOver') {
          notePlay('mariass')
          noteLocalResult('mariass', event.winner === teamOf(ME), state.seed)
        }
      }
    }
    return new LocalTable(initial, [], {houseFor: seat => houseFor(seat, settings), onStep})
  })
  useEffect(() => {
    table.start()
    return () => table.stop()
  }, [table])
  const {state, events, thinking, shout, sweep} = useStore(table.store)
  return {
    me: ME,
    watching: false,
    view: viewFor(state, ME),
    events,
    thinking,
    shout,
    sweep,
    clock: null,
    notice: null,
    faces: [],
    act: table.act,
    hold: table.hold,
  }
}
