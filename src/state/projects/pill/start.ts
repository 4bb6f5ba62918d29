import type {BusinessKind} from '@/state/business-intent/guess'
import {markBusinessPillTapped, noteBusinessIntent} from '@/state/business-intent/intent'
import {openExplore} from '@/state/shell/explore/open'
import {BUSINESS} from '@/state/shell/explore/tabs'
import {openBusinessCreate} from '../business'
import {kindSeed, openNewProject} from '../open'

/** Somebody wants to begin: the questions of a new business open, of that kind if there is one. */
export function startBusiness(source: string, kind: BusinessKind | null = null) {
  noteBusinessIntent(source, kind ?? undefined)
  markBusinessPillTapped()
  if (openNewProject(kindSeed(kind))) return
  openBusinessCreate(kind, false)
  openExplore(BUSINESS)
}
