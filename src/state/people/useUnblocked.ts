import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import {useModerationOpts} from '@/state/moderation/options'

/** Leaves out who was blocked since: the next answer of the network's service does so by itself. */
export function useUnblocked<Item>(
  items: Item[] = [],
  personOf: (item: Item) => AnyProfileView,
): Item[] {
  const opts = useModerationOpts()
  return opts ? items.filter(item => !moderateProfile(personOf(item), opts).blocked) : items
}
