import type {QueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import {isType} from '@/atproto/lexicon/types'
import {STALE} from '@/state/queries'
import {RQKEY as mutedAccountsKey} from '@/state/queries/my-accounts/muted'
import type {AnyThreadItem} from './types'

const PAGE = 100
const MAX_PAGES = 10

/**
 * Mutes are known to the account's own service alone: the one that gives threads is asked without
 * credentials. So they are laid on its answer here, or muted people would speak up in threads.
 */
export async function mutesOf(queryClient: QueryClient, agent: Agent) {
  const muted = await readMutedDids(queryClient, agent)
  return <Data extends {thread: AnyThreadItem[]}>(data: Data): Data =>
    muted.size ? {...data, thread: data.thread.map(item => markMuted(item, muted))} : data
}

function markMuted<Item extends AnyThreadItem>(item: Item, muted: ReadonlySet<string>): Item {
  const {value} = item
  if (!isType(value, 'app.zudi.unspecced.defs#threadItemPost')) return item
  const {post} = value
  if (!muted.has(post.author.did) || post.author.viewer?.muted) return item
  const author = {...post.author, viewer: {...post.author.viewer, muted: true}}
  return {...item, value: {...value, mutedByViewer: true, post: {...post, author}}}
}

/** A thread is shown without them rather than not at all. */
function readMutedDids(queryClient: QueryClient, agent: Agent): Promise<ReadonlySet<string>> {
  if (!agent.hasSession) return Promise.resolve(new Set())
  const queryFn = () => fetchMutedDids(agent)
  return queryClient
    .fetchQuery({
      queryKey: [...mutedAccountsKey(), 'dids'],
      queryFn,
      staleTime: STALE.MINUTES.THIRTY,
    })
    .catch(() => new Set())
}

async function fetchMutedDids(agent: Agent): Promise<ReadonlySet<string>> {
  const dids = new Set<string>()
  let cursor: string | undefined
  for (let page = 0; page < MAX_PAGES; page++) {
    const {data} = await agent.call('app.zudi.graph.getMutes', {limit: PAGE, cursor})
    for (const {did} of data.mutes) dids.add(did)
    cursor = data.cursor
    if (!cursor) break
  }
  return dids
}
