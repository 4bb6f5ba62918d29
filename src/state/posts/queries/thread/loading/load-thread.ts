import type {Agent} from '@/atproto/agent'
import type {PostView} from '@/atproto/lexicon/feed'
import type {Output} from '@/atproto/lexicon/methods'
import {isType} from '@/atproto/lexicon/types'
import type {ThreadItem} from '@/atproto/lexicon/unspecced'
import {fetchMirvakPdsPostView} from '@/lib/api/mirvak/pdsFallback'
import {settleWithin} from '@/platform/settle'
import {getThreadHandoff} from '@/state/posts/handoffs/thread-handoff'
import {postViewToThreadPlaceholder} from '../rows/rows'
import type {ThreadQueryData} from '../types'
import {getPostThreadV2ViaAppview, type ThreadParams} from './fetchThreadV2'
import {anchorOf} from './own-replies'

type Answer = Output<'app.zudi.unspecced.getPostThreadV2'>

/** How long the servers are asked that can help out where the own AppView does not know a post. */
const SECOND_LIMIT = 8000
const RECORD_LIMIT = 5000

/**
 * Loads a thread from who has it: the own AppView, else the account's own servers. When neither knows the
 * post yet, it stands alone, as its record or the row that was tapped shows it.
 */
export async function loadThread(agent: Agent, asked: ThreadParams): Promise<ThreadQueryData> {
  // The row that was tapped can name its author as nobody knows them any more.
  const anchor = getThreadHandoff(asked.anchor)?.uri ?? asked.anchor
  const params = {...asked, anchor}
  const standAlone = (post: PostView) => alone(post, agent.hasSession)
  let answer: Answer
  try {
    answer = await getPostThreadV2ViaAppview(params, agent.did)
  } catch (error) {
    const post = await pdsAnchor(anchor)
    if (!post) throw error
    return standAlone(post)
  }
  if (!anchorOf(answer.thread ?? [])) {
    const isKept = isWithheld(answer)
    // Only an account can be told more than everybody is.
    const second = isKept && !agent.hasSession ? undefined : await signedInThread(agent, params)
    if (second && anchorOf(second.thread)) answer = second
    else if (!isKept) {
      // Only what is missing may be replaced. What is kept from this reader stays so.
      if (second && isWithheld(second)) return dataOf(second)
      const post = (await pdsAnchor(anchor)) ?? getThreadHandoff(anchor)
      if (post) return standAlone(post)
    }
  }
  return dataOf(answer)
}

const dataOf = ({thread, threadgate, hasOtherReplies}: Answer): ThreadQueryData => ({
  thread,
  threadgate,
  hasOtherReplies,
})

/** The post is there, but not for this reader: blocked, or for people who are signed in. */
function isWithheld({thread = []}: Answer): boolean {
  return thread.some(
    ({depth, value}) =>
      depth === 0 &&
      (isType(value, 'app.zudi.unspecced.defs#threadItemBlocked') ||
        isType(value, 'app.zudi.unspecced.defs#threadItemNoUnauthenticated')),
  )
}

function signedInThread(agent: Agent, params: ThreadParams): Promise<Answer | undefined> {
  const asking = agent.call('app.zudi.unspecced.getPostThreadV2', params).then(({data}) => data)
  return settleWithin(SECOND_LIMIT, asking, undefined)
}

/** The post from its record, with the counts that the row had from which the thread was opened. */
async function pdsAnchor(uri: string): Promise<PostView | undefined> {
  const post = await settleWithin(RECORD_LIMIT, fetchMirvakPdsPostView(uri), undefined)
  const known = getThreadHandoff(uri)
  if (!post || !known) return post
  return {
    ...post,
    likeCount: known.likeCount ?? post.likeCount,
    replyCount: known.replyCount ?? post.replyCount,
    repostCount: known.repostCount ?? post.repostCount,
    quoteCount: known.quoteCount ?? post.quoteCount,
    bookmarkCount: known.bookmarkCount ?? post.bookmarkCount,
    viewer: known.viewer ?? post.viewer,
  }
}

/** No service has judged who may see this post, so its author's own wish is heard here. */
function alone(post: PostView, isSignedIn: boolean): ThreadQueryData {
  const isForMembers = post.author.labels?.some(({val}) => val === '!no-unauthenticated')
  const thread: ThreadItem[] =
    isForMembers && !isSignedIn
      ? [
          {
            uri: post.uri,
            depth: 0,
            value: {$type: 'app.zudi.unspecced.defs#threadItemNoUnauthenticated'},
          },
        ]
      : [postViewToThreadPlaceholder(post)]
  return {thread, hasOtherReplies: false}
}
