import {isEdition2, lockedCount, turnTeam} from '../engine/lookups'
import {freesOf, sticksFor} from '../engine/throws'
import type {SigFreeName, SigState} from '../engine/types'

/** What each throw of this turn will really free: a team can't free more than it has locked. */
export function freesWaiting(state: SigState): {name: SigFreeName; frees: number}[] {
  if (!isEdition2(state) || state.rules.sharib || state.phase !== 'throwing') return []
  let left = lockedCount(state, turnTeam(state))
  return (state.pending ?? []).map(({name, frees: thrown}) => {
    const frees = Math.max(0, Math.min(thrown, left))
    left -= frees
    return {name, frees}
  })
}

/** How many pieces the throw that was just called will free. */
export const freeOfCall = (state: SigState, kind: SigFreeName): number =>
  freesWaiting(state).findLast(({name}) => name === kind)?.frees ?? 0

/** Edition 1: how many pieces a throw frees, asked of the match before it. */
export function freedBy(before: SigState, name: SigFreeName): number {
  const {rules, open, bankedFrees} = before
  const team = turnTeam(before)
  const few = name !== 'sig' && sticksFor(open[team], rules) < 8
  const thrown = few ? rules.openAllSame : freesOf(name, rules)
  return Math.max(0, Math.min(thrown, lockedCount(before, team) - bankedFrees))
}
