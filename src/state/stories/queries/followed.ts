import {type QueryClient, useQuery} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import {PERSISTED_QUERY_ROOT, STALE} from '@/state/queries'
import {useAgent} from '@/state/session'

const PAGES = 5
const RQKEY = (own: string) => [PERSISTED_QUERY_ROOT, 'followed', own]

/** Whom the account has followed last, from its own records. */
async function readFollowed(agent: Agent, did: string): Promise<string[]> {
  const followed: string[] = []
  let cursor: string | undefined
  for (let page = 0; page < PAGES; page++) {
    const {data} = await agent.call('com.atproto.repo.listRecords', {
      repo: did,
      collection: 'app.zudi.graph.follow',
      limit: 100,
      cursor,
    })
    for (const {value} of data.records) {
      const {subject} = value as {subject?: unknown}
      if (typeof subject === 'string') followed.push(subject)
    }
    cursor = data.cursor
    if (!cursor) break
  }
  return followed
}

/** The newest 500 people whom the account follows. Kept on the phone, and read anew once an hour. */
export function useFollowedQuery(isWanted: boolean) {
  const agent = useAgent()
  const {did = ''} = agent
  return useQuery({
    queryKey: RQKEY(did),
    queryFn: () => readFollowed(agent, did),
    staleTime: STALE.HOURS.ONE,
    enabled: !!did && isWanted,
  })
}

/** Whom one follows now is asked about now, though the list is read anew later. */
export function patchFollowed(queryClient: QueryClient, own: string, did: string, isOn: boolean) {
  const queryKey = RQKEY(own)
  const updatedAt = queryClient.getQueryState(queryKey)?.dataUpdatedAt
  queryClient.setQueryData<string[]>(
    queryKey,
    known => {
      const others = known?.filter(other => other !== did)
      return others && isOn ? [did, ...others] : others
    },
    {updatedAt},
  )
}
