import type {QueryClient, QueryKey} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {ActorViewerState, AnyProfileView} from '@/atproto/lexicon/actor'
import type {RecordView} from '@/atproto/lexicon/embed'
import type {PostView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {getEmbeddedPost} from '@/lib/records/post'
import {allMuted, RQKEY as mutedAccountsKey} from '@/state/people/queries/my-accounts/muted'
import {STALE} from '@/state/queries'
import {inParts} from '@/state/queries/parts'
import {postsOf} from './cache/cache'
import type {Extra} from './loading/lay-on'
import type {AnyThreadItem} from './types'

interface Thread {
  thread: AnyThreadItem[]
}

/** How the reader has muted people, by their DIDs. */
type Mutes = ReadonlyMap<string, Pick<ActorViewerState, 'muted' | 'mutedByList'>>
const NOBODY: Mutes = new Map()
const NO_DIDS: ReadonlySet<string> = new Set()

/**
 * Mutes are known to the account's own service alone: the one that gives threads is asked without
 * credentials. So they are laid on its answer here, or muted people would speak up in threads. What can be
 * known before the thread is there is asked for at once.
 */
export function mutesOf(queryClient: QueryClient, agent: Agent) {
  const people = know(queryClient, agent, allMuted(agent), NO_DIDS)
  const hasLists = know(queryClient, agent, anyMutedList(agent), false)
  return <Data extends Thread>({thread}: Data): Extra<Data>[] => [
    people.then(dids => layer(new Map([...dids].map(did => [did, {muted: true}])))),
    hasLists.then(async has => layer(has ? await readMutedByList(agent, thread) : NOBODY)),
  ]
}

const layer =
  (mutes: Mutes) =>
  <Data extends Thread>(data: Data): Data =>
    mutes.size ? {...data, thread: data.thread.map(item => markMuted(item, mutes))} : data

function markMuted<Item extends AnyThreadItem>(item: Item, mutes: Mutes): Item {
  const {value} = item
  if (!isType(value, 'app.zudi.unspecced.defs#threadItemPost')) return item
  const {post} = value
  const quoted = getEmbeddedPost(post.embed)?.author.did ?? ''
  if (!mutes.has(post.author.did) && !mutes.has(quoted)) return item
  const marked = {
    ...post,
    author: markPerson(post.author, mutes),
    embed: markQuote(post.embed, mutes),
  }
  const mutedByViewer = value.mutedByViewer || mutes.has(post.author.did)
  return {...item, value: {...value, mutedByViewer, post: marked}}
}

const markPerson = <Person extends AnyProfileView>(person: Person, mutes: Mutes): Person => {
  const muted = mutes.get(person.did)
  return muted ? {...person, viewer: {...person.viewer, ...muted}} : person
}

/** Whoever is muted isn't read either where somebody else quotes them. */
function markQuote(embed: PostView['embed'], mutes: Mutes): PostView['embed'] {
  const mark = <View extends Pick<RecordView, 'record'>>(view: View): View => {
    const {record} = view
    if (record.$type !== 'app.zudi.embed.record#viewRecord') return view
    return {...view, record: {...record, author: markPerson(record.author, mutes)}}
  }
  if (isType(embed, 'app.zudi.embed.record#view')) return mark(embed)
  if (!isType(embed, 'app.zudi.embed.recordWithMedia#view')) return embed
  return {...embed, record: mark(embed.record)}
}

/** A thread is shown without it rather than not at all. */
function know<Known>(
  queryClient: QueryClient,
  agent: Agent,
  what: {queryKey: QueryKey; queryFn: () => Promise<Known>},
  otherwise: Known,
): Promise<Known> {
  if (!agent.hasSession) return Promise.resolve(otherwise)
  return queryClient
    .fetchQuery({
      ...what,
      staleTime: STALE.MINUTES.THIRTY,
      gcTime: STALE.MINUTES.THIRTY,
    })
    .catch(() => otherwise)
}

const anyMutedList = (agent: Agent) => ({
  queryKey: [...mutedAccountsKey(), 'has lists'],
  queryFn: async () => {
    const {data} = await agent.call('app.zudi.graph.getListMutes', {limit: 1})
    return data.lists.length > 0
  },
})

/** Thousands may be on a list, and few of them speak here: only these are asked about. */
async function readMutedByList(agent: Agent, thread: AnyThreadItem[]): Promise<Mutes> {
  const authors = new Set(
    [...postsOf(thread)].flatMap(({author, embed}) => [
      author.did,
      getEmbeddedPost(embed)?.author.did ?? author.did,
    ]),
  )
  const profiles = await inParts(
    [...authors],
    async actors => (await agent.getProfiles({actors})).data.profiles,
  )
  return new Map(
    profiles.flatMap(({did, viewer}) =>
      viewer?.mutedByList ? [[did, {mutedByList: viewer.mutedByList}] as const] : [],
    ),
  )
}
