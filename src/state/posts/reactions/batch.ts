import {createGather} from '@/base/gather'
import {unwrap} from '@/lib/api/mirvak/client'
import {getPostReactionsBulk, type PostReactions} from '@/lib/posts/api/reactions'

const MOST_AT_ONCE = 50

/** The reactions of one post, in one request with those that others ask for at the same time. */
export const loadWithOthers = createGather(MOST_AT_ONCE, async (uris: string[]) => {
  const {reactions} = unwrap(await getPostReactionsBulk(uris))
  return uri => withTotal(uri, reactions[uri] ?? {})
})

function withTotal(uri: string, reactions: PostReactions['reactions']): PostReactions {
  const totalCount = Object.values(reactions).reduce((sum, {count}) => sum + count, 0)
  return {uri, reactions, totalCount}
}
