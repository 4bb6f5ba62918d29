import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {HANDLE_SUFFIX} from '@/atproto/services'
import {canBeMessaged} from '@/lib/messages/permission'

type Ranked = Pick<AnyProfileView, 'handle' | 'associated' | 'viewer'>

/** From 0 to 3: own people before others, and within both those who take messages. */
export function messageRank(profile: Ranked): number {
  const isOwn = HANDLE_SUFFIX !== '' && profile.handle.toLowerCase().endsWith(HANDLE_SUFFIX)
  return (isOwn ? 2 : 0) + (canBeMessaged(profile) ? 1 : 0)
}

/** Those who can be written to first; among equals the order stays. */
export const byMessageRank = <Profile extends Ranked>(profiles: readonly Profile[]): Profile[] =>
  profiles.toSorted((a, b) => messageRank(b) - messageRank(a))
