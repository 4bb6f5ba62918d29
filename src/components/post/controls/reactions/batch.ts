import {unwrap} from '@/lib/api/mirvak/client'
import {getPostReactionsBulk, type PostReactions} from '@/lib/api/mirvak/reactions'

const MOST_AT_ONCE = 50
/** Rows are drawn one a frame: those of a few frames go out together. */
const GATHER_MS = 100

interface Asked {
  uri: string
  resolve: (reactions: PostReactions) => void
  reject: (error: unknown) => void
}

let waiting: Asked[] = []

/** The reactions of one post, in one request with those that others ask for at the same time. */
export function loadWithOthers(uri: string): Promise<PostReactions> {
  return new Promise((resolve, reject) => {
    if (!waiting.length) setTimeout(sendAll, GATHER_MS)
    waiting.push({uri, resolve, reject})
  })
}

function sendAll() {
  const all = waiting
  waiting = []
  for (let at = 0; at < all.length; at += MOST_AT_ONCE) void send(all.slice(at, at + MOST_AT_ONCE))
}

async function send(chunk: Asked[]) {
  try {
    const {reactions} = unwrap(await getPostReactionsBulk(chunk.map(({uri}) => uri)))
    for (const {uri, resolve} of chunk) resolve(withTotal(uri, reactions[uri] ?? {}))
  } catch (error) {
    for (const {reject} of chunk) reject(error)
  }
}

function withTotal(uri: string, reactions: PostReactions['reactions']): PostReactions {
  const totalCount = Object.values(reactions).reduce((sum, {count}) => sum + count, 0)
  return {uri, reactions, totalCount}
}
