import {ZUDI_FEED_OWNER_DIDS} from '@/atproto/built-in-feeds'
import {AtUri} from '@/atproto/ids/at-uri'

/** The feeds of the network's operator choose by the reader's interests, sent as one text. */

export function aggregateUserInterests(preferences?: {interests?: {tags?: string[]}}): string {
  return preferences?.interests?.tags?.join(',') ?? ''
}

export const createZudiTopicsHeader = (interests = '') => ({'X-Zudi-Topics': interests})

export function isRizazadOwnedFeed(feedUri: string): boolean {
  return ZUDI_FEED_OWNER_DIDS.includes(new AtUri(feedUri).host)
}
