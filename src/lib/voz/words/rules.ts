import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'

/** How a match begins: with all pieces at home, or with pieces in play already. */
export const START_WORDS: Record<'closed' | 'open', MessageDescriptor> = {
  closed: msg`Pieces at home`,
  open: msg`Pieces in play`,
}

export const holesWords = (holes: number): MessageDescriptor => msg`${{holes}} holes`
