import {createStore} from '@/base/store'
import {isRecord} from '@/base/values'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {timeout} from '@/lib/async/wait'
import {isCancelledError} from '@/lib/errors/kinds'
import {viewerLangs} from '@/lib/feeds/api/viewer-langs'
import {feedReader} from '../reader'
import type {FeedRequest} from '../types'
import {MirvakFeedAPI, readSkeleton, type Skeleton} from './mirvak'

const RETRY_AFTER_MS = 10 * 60_000
/** With the wait for the feed generator after it, a page still comes or fails within half a minute. */
const PATIENCE = 6000
/** Tells the cursors of the suggestions from those of the own feed generator. */
const PREFIX = 's:'

type SuggestedStatus = 'unknown' | 'live' | 'down'

const status = createStore<SuggestedStatus>('unknown')
let notBefore = 0

export const useSuggestedStatus = () => status.useValue()
export const areSuggestionsDown = () => status.get() === 'down'

/** Suggestions that have rested long enough may be asked for again. Tells whether they were down until now. */
export function retrySuggested(): boolean {
  if (!areSuggestionsDown() || Date.now() <= notBefore) return false
  status.set('unknown')
  return true
}

/**
 * Posts chosen by what the reader lately liked. While that service is down, the own feed generator
 * goes on from its first page.
 */
export class SuggestedFeedAPI extends MirvakFeedAPI {
  override async _fetchSkeleton({cursor, limit}: FeedRequest): Promise<Skeleton> {
    const isSuggested = !cursor || cursor.startsWith(PREFIX)
    if (isSuggested && Date.now() > notBefore) {
      const page = await fetchSuggested(cursor?.slice(PREFIX.length), limit)
      if (page) return page
    }
    return super._fetchSkeleton({cursor: isSuggested ? undefined : cursor, limit})
  }
}

async function fetchSuggested(cursor: string | undefined, limit: number) {
  try {
    const body = {cursor, limit, taste: feedReader().tasteTexts(), langs: viewerLangs()}
    const reply = await Promise.race([
      getMirvakApiClient().post('/api/v1/suggested', body),
      timeout(PATIENCE).then(() => Promise.reject(new Error('No suggestions in time'))),
    ])
    const answer = unwrap(reply) ?? reply
    if (!isRecord(answer) || !answer.feed) return
    const page = readSkeleton(answer)
    if (!page.feed.length) return
    status.set('live')
    return {feed: page.feed, cursor: page.cursor && PREFIX + page.cursor}
  } catch (error) {
    // A request that was given up for another account says nothing about the service.
    if (isCancelledError(error)) return
    notBefore = Date.now() + RETRY_AFTER_MS
    status.set('down')
  }
}
