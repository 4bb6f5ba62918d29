import {
  type DehydratedState,
  dehydrate,
  hydrate,
  type Query,
  type QueryClient,
} from '@tanstack/react-query'
import {readWire} from '@/lib/api/mirvak/wire'
import {onAppStateChange} from '@/platform/app-state'
import {Storage} from '@/storage'
import {PERSISTED_QUERY_GCTIME, PERSISTED_QUERY_ROOT} from './index'

const SAVE_AFTER = 1000
/** The answers that were asked for last, so that the store does not grow for ever. */
const MAX_KEPT = 500
const STATE = ['state']
/** Rises whenever an answer under the persisted root gets another form. */
const VERSION = 1

type Kept = Pick<DehydratedState, 'queries'>

const stored = new Storage({id: 'mirvak_query_cache'})

export const isPersisted = ({queryKey}: Pick<Query, 'queryKey'>) =>
  queryKey[0] === PERSISTED_QUERY_ROOT

/** Takes up what the last run kept, and from then on keeps every change. */
export function persistQueries(client: QueryClient) {
  const forGood = {gcTime: PERSISTED_QUERY_GCTIME}
  client.setQueryDefaults([PERSISTED_QUERY_ROOT], forGood)
  for (const query of readKept()) {
    try {
      hydrate(client, {queries: [query]}, {defaultOptions: {queries: forGood}})
    } catch {
      // What this version can't take up is asked for again.
    }
  }

  let timer: ReturnType<typeof setTimeout> | undefined
  const save = () => {
    if (!timer) return
    clearTimeout(timer)
    timer = undefined
    const {queries} = dehydrate(client, {
      shouldDehydrateQuery: query => isPersisted(query) && query.state.status === 'success',
      shouldDehydrateMutation: () => false,
    })
    queries.sort((a, b) => b.state.dataUpdatedAt - a.state.dataUpdatedAt)
    stored.set(STATE, {version: VERSION, queries: queries.slice(0, MAX_KEPT)})
  }
  client.getQueryCache().subscribe(({type, query}) => {
    if ((type === 'updated' || type === 'removed') && isPersisted(query)) {
      timer ??= setTimeout(save, SAVE_AFTER)
    }
  })
  onAppStateChange(save)
}

function readKept(): Kept['queries'] {
  const {version, queries} = stored.get(STATE, readWire) ?? {}
  if (version !== VERSION || !Array.isArray(queries)) return []
  return queries.filter(
    query =>
      Array.isArray(query?.queryKey) &&
      isPersisted(query) &&
      query.state?.status === 'success' &&
      query.state.data !== undefined,
  )
}
