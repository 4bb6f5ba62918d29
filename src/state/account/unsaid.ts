import {anything} from '@/atproto/lexicon/read'
import {isTyped} from '@/state/kept-typed'
import {readUnsent} from '@/state/messages/unsent'
import {unsentOf} from '@/state/outbox/outbox'
import {keptStories} from '@/state/stories/publish/kept'

/** Whether an account has written something that is on this phone alone: who signs out loses it. */
export const hasUnsaid = (did: string) =>
  [
    ...unsentOf(did, 'post'),
    ...unsentOf(did, 'confirm'),
    ...readUnsent(did, 'own', anything),
    ...readUnsent(did, 'network', anything),
    ...keptStories(did),
  ].length > 0 || isTyped(did, 'posts', 'listings')
