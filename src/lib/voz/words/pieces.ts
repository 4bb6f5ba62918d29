import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {SigPieces} from '../seats/table'

/** The kinds of pieces. A side that has no name is called by them. */
export const PIECE_WORDS: Record<SigPieces, MessageDescriptor> = {
  twigs: msg`Twigs`,
  shells: msg`Shells`,
  dung: msg`Pellets`,
}
