import type {ListItemView, StarterPack, StarterPackView} from '@/atproto/lexicon/graph'
import {validate} from '@/atproto/lexicon/validate'

/** The record of a pack that can be shown, or nothing where the pack is unusable. */
export function showableRecord(view: StarterPackView | undefined): StarterPack | undefined {
  if (!view?.list || !validate('app.zudi.graph.defs#starterPackView', view).success) return
  const record = validate('app.zudi.graph.starterpack', view.record)
  return record.success ? record.value : undefined
}

/** A pack's people. A labeler is a service, and nobody to follow. */
export const membersOf = (items: ListItemView[] = []) =>
  items.map(({subject}) => subject).filter(({associated}) => !associated?.labeler)
