import {msg} from '@lingui/core/macro'
import {fatir, isEdition2, lockedCount, tamenka, turnTeam} from '../engine/lookups'
import type {SigState} from '../engine/types'
import type {Translate} from './call'
import {iso, lamJoined, sayWith} from './inline'
import {promptFor} from './prompts'

/** What the board answers to a touch on a partner's piece. `whose` are the seats that own it. */
export function touchWords(
  state: SigState,
  whose: number[],
  names: string[],
  translate: Translate,
): string {
  const {phase, rules, turn} = state
  const playing = phase !== 'throwing' || !isEdition2(state) || rules.sharib || fatir(state, turn)
  if (playing) return whoseWords(whose, names, translate)
  if (!rules.oct31 || lockedCount(state, turnTeam(state)) > 0) return bareWords(translate)
  return tamenka(state, turn)
    ? promptFor(state, names, true, translate)
    : waitingWords(translate, true)
}

/** Whose piece was touched. */
export function whoseWords(whose: number[], names: string[], translate: Translate): string {
  const plain = whose.map(seat => names[seat] ?? '')
  if (plain.length === 0) return ''
  const [name, other] = plain.map(iso)
  const [toName, toOther] = plain.map(lamJoined)
  return sayWith(
    translate,
    other === undefined
      ? msg`This piece is ${name}’s`
      : msg`This piece is ${name}’s and ${other}’s`,
    {toName, toOther},
  )
}

/** The player has no piece yet. */
export const bareWords = (translate: Translate) =>
  translate(msg`You have no piece yet: throw a sig to free one`)

/** The seat waits for a throw that lets it play. */
export const waitingWords = (translate: Translate, short: boolean) =>
  translate(short ? msg`Waiting for a sig` : msg`Waiting for a sig to join in`)
