import {isEdition2} from '../engine/lookups'
import type {SigEvent, SigState} from '../engine/types'
import type {TableCall} from '../words/call'
import {freedBy} from '../words/frees'

type ThrowEvent = Extract<SigEvent, {type: 'throw'}>

/** What the table calls when the sticks have been counted. */
export function callOfThrow(
  before: SigState,
  events: readonly SigEvent[],
  {seat, team, roll}: ThrowEvent,
): TableCall {
  const {name} = roll
  if (before.phase === 'endgame') return {kind: name === 'four' ? 'number' : 'duelMiss'}
  for (const event of events) {
    if (event.type === 'donkey') return {kind: 'donkey', count: event.frees, lost: event.lost}
    if (event.type === 'cancel') return {kind: 'number', cancel: {by: event.by}}
  }
  if (name === 'sig' || name === 'bagra' || name === 'hajba') {
    return {kind: name, seat, ...(!isEdition2(before) && {frees: freedBy(before, name)})}
  }
  // A side that waits to open gets nothing for its donkey.
  return {kind: name === 'hmar' && before.open[team] ? 'donkeyFirst' : 'number'}
}
