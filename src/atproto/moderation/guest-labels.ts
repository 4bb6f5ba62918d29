import type {LabelPreference} from '@/atproto/lexicon/actor'

/** What is shown to guests, and to those who are not known to be adults. */
export const DEFAULT_LOGGED_OUT_LABEL_PREFERENCES: Record<string, LabelPreference> = {
  porn: 'hide',
  sexual: 'hide',
  nudity: 'hide',
  'graphic-media': 'hide',
}
