import type {BusinessKind} from '@/state/business/business-intent/guess'
import {markBusinessPillTapped, noteBusinessIntent} from '@/state/business/business-intent/intent'
import {openExplore} from '@/state/home/explore/open'
import {BUSINESS} from '@/state/home/explore/tabs'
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
