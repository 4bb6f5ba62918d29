import {type InfiniteData, type QueryClient, useQueryClient} from '@tanstack/react-query'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {ConvoView} from '@/atproto/lexicon/chat'
import {DM_SERVICE_HEADERS} from '@/atproto/services'
import type {Held} from '@/state/queries/held-behind'
import {CONVO_LIST_ROOT, STALE} from '@/state/queries/index'
import {findInPages, usePagedQuery} from '@/state/queries/paged'
import {takeReturned} from './left'

export const RQKEY_ROOT = CONVO_LIST_ROOT

type Status = 'accepted' | 'request'
type ReadState = 'all' | 'unread'

export const RQKEY = (status: Status | 'all' = 'all', readState: ReadState = 'all') => [
  RQKEY_ROOT,
  status,
  readState,
]

interface Page {
  cursor?: string
  convos: ConvoView[]
}

interface Options extends NonNullable<Held['pages']> {
  enabled?: boolean
  status?: Status
  readState?: ReadState
  /** How often it is read again while it is on screen, in milliseconds. */
  refetchInterval?: number | (() => number)
}

/** The conversations of the network's chat, page by page. Those that were just left are still in it. */
export const useListConvosQuery = ({status, readState = 'all', ...options}: Options = {}) =>
  usePagedQuery<Page>(
    RQKEY(status, readState),
    async (agent, cursor) => {
      const unread = readState === 'unread' ? readState : undefined
      const reply = await agent.call(
        'chat.zudi.convo.listConvos',
        {limit: 20, cursor, readState: unread, status},
        {headers: DM_SERVICE_HEADERS},
      )
      takeReturned(reply.data.convos)
      return reply
    },
    {staleTime: STALE.SECONDS.THIRTY, refetchOnWindowFocus: true, ...options},
  )

/** Changes a conversation in every list that is cached. */
export function changeInLists(
  queryClient: QueryClient,
  convoId: string,
  change: Partial<ConvoView>,
) {
  queryClient.setQueriesData<InfiniteData<Page>>({queryKey: [RQKEY_ROOT]}, data => {
    const isIn = data?.pages.some(({convos}) => convos.some(({id}) => id === convoId))
    if (!data || !isIn) return data
    const changed = (convo: ConvoView) => (convo.id === convoId ? {...convo, ...change} : convo)
    const pages = data.pages.map(page => ({...page, convos: page.convos.map(changed)}))
    return {...data, pages}
  })
}

export function findInLists(queryClient: QueryClient, convoId: string): ConvoView | undefined {
  const lists = queryClient.getQueriesData<InfiniteData<Page>>({queryKey: [RQKEY_ROOT]})
  for (const [, data] of lists) {
    for (const {convos} of data?.pages ?? []) {
      const found = convos.find(({id}) => id === convoId)
      if (found) return found
    }
  }
}

export function useOnMarkAsRead() {
  const queryClient = useQueryClient()
  return (convoId: string) => changeInLists(queryClient, convoId, {unreadCount: 0})
}

export const findAllProfilesInQueryData = findInPages<Page>(RQKEY_ROOT, ({convos}) =>
  // The chat service gives the same view under a name of its own.
  convos.flatMap(({members}) => members as AnyProfileView[]),
)
