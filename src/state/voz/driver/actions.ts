/*
 * Builds plain action objects for the engine and tells whether a match's rules include the redouf.
 */
import type {SigRules} from '@/lib/voz/engine/rules'
import type {SigMove, SigMoveAction, SigRedoufAction} from '@/lib/voz/engine/types'

/**
 * `back` is left out unless it is true: `back: false` gives an action without that key.
 */
export const moveAction = (
  seat: number,
  {piece, steps, back}: Pick<SigMove, 'piece' | 'steps'> & {back?: boolean},
): SigMoveAction => ({type: 'move', seat, piece, steps, ...(back && {back})})

export const redoufAction = (seat: number, partner: number): SigRedoufAction => ({
  type: 'redouf',
  seat,
  for: partner,
})

/** Only the second edition of the rules knows the redouf. */
export const redoufKnown = (rules: Pick<SigRules, 'edition'>) => rules.edition === 2
