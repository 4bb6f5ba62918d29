import {openPlusSheet} from '@/state/shell/plus-sheet/plus-store'
import type {BusinessKind} from './guess'
import {markBusinessPillTapped, noteBusinessIntent} from './intent'

/** Somebody wants to begin: the way to a new business opens, and knows of which kind. */
export function startBusiness(source: string, kind?: BusinessKind) {
  noteBusinessIntent(source, kind)
  markBusinessPillTapped()
  openPlusSheet({name: 'new-project'})
}
