import type {AnyProfileView} from '@/atproto/lexicon/actor'

type Seen = Pick<AnyProfileView, 'viewer'>

export const isBlockedOrBlocking = ({viewer}: Seen) => !!(viewer?.blockedBy || viewer?.blocking)

/** By the user's own word, or through a list. */
export const isMuted = ({viewer}: Seen) => !!(viewer?.muted || viewer?.mutedByList)
