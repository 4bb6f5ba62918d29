import {isType} from '@/atproto/lexicon/types'
import {MAX_NEW_POST_AGE} from '@/lib/feeds/limits'
import {logger} from '@/logger'
import {getCurrentState} from '@/platform/app-state'
import type {FeedDisplayPage} from './types'

/**
 * Whether a newer post waits above the first page of a feed; nothing while the app is not in front.
 * Rejects when the feed can't be asked.
 */
export async function pollLatest(page: FeedDisplayPage | undefined): Promise<boolean | undefined> {
  if (!page) return false
  if (getCurrentState() !== 'active') return
  logger.debug('usePostFeedQuery: pollLatest')
  const newest = await page.api.peekLatest()
  if (!newest || !page.tuner.tune([newest], {dryRun: true}).length) return false
  const {uri, record, indexedAt} = newest.post
  if (uri === page.slices[0]?.items[0]?.uri) return false
  const time = (isType(record, 'app.zudi.feed.post') && record.createdAt) || indexedAt
  return !time || Date.now() - Date.parse(time) <= MAX_NEW_POST_AGE
}
