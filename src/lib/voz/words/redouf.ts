import {msg} from '@lingui/core/macro'
import type {Translate} from './call'

/** A player frees the next piece together with a partner who has none left. */
export const redoufWord = (translate: Translate) => translate(msg`Redouf`)
