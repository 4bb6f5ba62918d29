import type {Output} from '@/atproto/lexicon/methods'
import {findInPages, usePagedQuery} from '@/state/queries/paged'

const ROOT = 'post-reposted-by'
export const RQKEY = (uri: string) => [ROOT, uri]

export function usePostRepostedByQuery(uri = '') {
  return usePagedQuery(
    RQKEY(uri),
    (agent, cursor) => agent.call('app.zudi.feed.getRepostedBy', {uri, limit: 30, cursor}),
    {enabled: Boolean(uri)},
  )
}

export const findAllProfilesInQueryData = findInPages<Output<'app.zudi.feed.getRepostedBy'>>(
  ROOT,
  ({repostedBy}) => repostedBy,
)
