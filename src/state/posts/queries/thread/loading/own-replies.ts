import type {Agent} from '@/atproto/agent'
import type {PostView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import type {ThreadItem} from '@/atproto/lexicon/unspecced'
import {synthesizeMirvakPdsPostViews} from '@/lib/api/mirvak/pdsFallback'
import {readPosts} from '@/lib/feeds/api/read-posts'
import {fetchOwnRepliesForRoot, type OwnPost, ownEngagementDid} from '@/state/cache/own-engagement'
import {threadItemOf} from '../rows/rows'

/** The post that a thread is about, if the thread holds it. */
export function anchorOf(thread: readonly ThreadItem[]): PostView | undefined {
  for (const {depth, value} of thread) {
    if (depth === 0 && isType(value, 'app.zudi.unspecced.defs#threadItemPost')) return value.post
  }
}

/**
 * The user's own replies that a thread leaves out, since no service has taken them up yet or since it shows
 * one answer to each post: what this gives puts them into the thread.
 */
export async function mergeOwnRepliesIntoThread(
  {thread}: {thread: ThreadItem[]},
  below: number,
  agent: Agent,
) {
  const anchor = anchorOf(thread)
  const did = ownEngagementDid()
  const {reply} = (anchor?.record ?? {}) as Partial<OwnPost['value']>
  const own = did && anchor ? await fetchOwnRepliesForRoot(reply?.root?.uri ?? anchor.uri) : []
  const missingFrom = (shown: ThreadItem[]) => {
    const uris = new Set(shown.map(({uri}) => uri))
    return own.filter(({uri}) => !uris.has(uri))
  }
  const views = await viewsOf(missingFrom(thread), did, agent)
  return <Data extends {thread: ThreadItem[]; hasOtherReplies?: boolean}>(data: Data): Data => {
    const missing = oldestFirst(missingFrom(data.thread))
    if (!anchor || !missing.length) return data
    // A post that is missing may be one of those that the thread keeps apart.
    const isWhole = !reply?.root && !data.hasOtherReplies
    const place = {anchor: anchor.uri, isWhole, below}
    return {...data, thread: placeReplies(data.thread, missing, views, place)}
  }
}

/** As the service knows them, with their likes and answers; else from their records. */
async function viewsOf(replies: OwnPost[], did: string, agent: Agent): Promise<PostView[]> {
  const uris = replies.map(({uri}) => uri)
  const known = (await readPosts(agent, uris).catch(() => [])).map(({post}) => post)
  const unknown = replies.filter(({uri}) => !known.some(post => post.uri === uri))
  const answersTo = (uri: string) => replies.filter(({value}) => value.reply?.parent?.uri === uri)
  const made = await synthesizeMirvakPdsPostViews(did, unknown)
  return [...known, ...made.map(post => ({...post, replyCount: answersTo(post.uri).length}))]
}

function oldestFirst(posts: OwnPost[]) {
  const time = ({value}: OwnPost) => value.createdAt ?? ''
  return [...posts].sort((a, b) => Number(time(a) > time(b)) - Number(time(a) < time(b)))
}

/**
 * Each stands right under the post that it answers. When that post is not there, it stands under the
 * anchor, unless the anchor is a reply itself, or some replies are kept apart: then it may well belong there.
 */
function placeReplies(
  thread: ThreadItem[],
  replies: OwnPost[],
  views: PostView[],
  {anchor, isWhole, below}: {anchor: string; isWhole: boolean; below: number},
) {
  const placed = [...thread]
  const viewOf = new Map(views.map(view => [view.uri, view]))
  /** Answers to what is not shown: to posts above the anchor or kept apart, and to such answers. */
  const elsewhere = new Set<string>()
  const tooDeep = new Set<string>()
  for (const {uri, value} of replies) {
    const parentUri = value.reply?.parent?.uri ?? anchor
    const found = placed.findIndex(item => item.uri === parentUri)
    const isElsewhere =
      found < 0
        ? elsewhere.has(parentUri) || !(isWhole || tooDeep.has(parentUri))
        : placed[found].depth < 0
    if (isElsewhere) elsewhere.add(uri)
    const view = viewOf.get(uri)
    if (isElsewhere || !view) continue
    const parent = found < 0 ? placed.findIndex(item => item.uri === anchor) : found
    const depth = placed[parent].depth + 1
    if (depth <= below) placed.splice(parent + 1, 0, threadItemOf(view, depth))
    else tooDeep.add(uri)
  }
  return placed
}
