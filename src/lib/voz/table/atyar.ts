import {msg} from '@lingui/core/macro'
import {sigAtyarNowOffered} from '@/lib/voz/api/caps'
import {atyarMayStart} from '../engine/atyar'
import type {SigState} from '../engine/types'
import type {Translate} from '../words/call'
import type {SigOnlineTable} from './record'

/** The owner of a private table may start atyar in the middle of a match. */

interface Refusal {
  code: string
  message: string
}

/** Whether to offer the call here. It is no right: whoever runs the table checks its owner again. */
export const atyarOwnerHere = (
  table: SigOnlineTable | null,
  me: string | null,
  serverCaps: readonly string[] | undefined,
): boolean =>
  me !== null &&
  table?.owner === me &&
  table.private &&
  !table.quick &&
  sigAtyarNowOffered(serverCaps)

/** Sends the call, unless the match has moved on since its owner was asked. */
export const atyarSendIfStill =
  (getState: () => SigState | null | undefined, send: () => boolean) => (): boolean => {
    const state = getState()
    return !!state && atyarMayStart(state) && send()
  }

/** Tells that it is too late, where it really is. */
export function atyarSayLate(
  translate: Translate,
  state: SigState,
  show: (words: string) => void,
): boolean {
  if (atyarMayStart(state) || state.atyar || state.duel || state.phase === 'over') return false
  show(atyarLateWords(translate))
  return true
}

export const atyarRefusedLate = (code: string, message: string) =>
  code === 'illegal' && message === 'atyar-not-now'

/** Tells whether the refusal was about a late start: then nothing else is to be said of it. */
export function atyarRefusalSaid(
  translate: Translate,
  refusal: Refusal,
  getState: () => SigState | null | undefined,
  show: (words: string) => void,
): boolean {
  if (!atyarRefusedLate(refusal.code, refusal.message)) return false
  const state = getState()
  if (state) atyarSayLate(translate, state, show)
  return true
}

export const atyarStartWords = (translate: Translate) => translate(msg`Call atyar`)
export const atyarAsksWords = (translate: Translate) => translate(msg`Call atyar now?`)
export const atyarLateWords = (translate: Translate) => translate(msg`It is too late to call atyar`)
