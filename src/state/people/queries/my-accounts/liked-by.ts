import type {Output} from '@/atproto/lexicon/methods'
import {findInPages, usePagedQuery} from '@/state/queries/paged'

const ROOT = 'liked-by'
export const RQKEY = (uri: string) => [ROOT, uri]

export function useLikedByQuery(uri = '') {
  return usePagedQuery(
    RQKEY(uri),
    (agent, cursor) => agent.call('app.zudi.feed.getLikes', {uri, limit: 30, cursor}),
    {enabled: Boolean(uri)},
  )
}

export const findAllProfilesInQueryData = findInPages<Output<'app.zudi.feed.getLikes'>>(
  ROOT,
  ({likes}) => likes.map(({actor}) => actor),
)
