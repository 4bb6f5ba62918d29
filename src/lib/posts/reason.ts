import type {ReasonFeedSource} from '@/lib/feeds/api/types'

/** Whether a post stands in the timeline because a custom feed was mixed in. */
export const isReasonFeedSource = (reason: unknown): reason is ReasonFeedSource =>
  typeof reason === 'object' &&
  reason !== null &&
  '$type' in reason &&
  reason.$type === 'reasonFeedSource'
