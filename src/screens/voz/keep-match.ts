import type {SigState} from '@/lib/voz/engine/types'
import {noteLocalResult} from '@/state/games/purse/outbox'
import {countVozMatch} from '@/state/voz/record'
import {saveSig} from '@/state/voz/saved'
import type {LocalSigGame} from './local-game'

/** Keeps a match, so that it waits for its player. */
export function saveMatch(
  {key, names, settings, table, me, sideNames}: LocalSigGame,
  state: SigState,
) {
  saveSig({key, state, names, settings, table, me, sideNames, savedAt: Date.now()})
}

/** Notes a step before it is shown: a bad throw can't be undone by closing the app. */
export function keepStep(game: LocalSigGame, state: SigState) {
  const {key, lesson, me} = game
  if (lesson) return
  if (state.phase !== 'over') return saveMatch(game, state)
  saveSig(null)
  if (me === null) return
  const {team} = state.seats[me]
  const won = state.winner === team
  countVozMatch({won, kills: state.pieces.filter(one => one.team !== team && one.at < 0).length})
  noteLocalResult('sig', won, key)
}
