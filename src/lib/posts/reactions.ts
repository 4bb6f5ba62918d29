import type {PostReactions, ReactionMap} from '@/lib/posts/api/reactions'

/** What an account reacted with. It holds one emoji a post at most. */
export const heldBy = (reactions: ReactionMap, did: string | undefined) =>
  Object.keys(reactions).find(emoji => did && reactions[emoji].users.includes(did))

function withoutUser(reactions: ReactionMap, emoji: string, did: string): ReactionMap {
  const {[emoji]: entry, ...others} = reactions
  if (!entry?.users.includes(did)) return reactions
  const users = entry.users.filter(user => user !== did)
  return users.length ? {...reactions, [emoji]: {count: entry.count - 1, users}} : others
}

/** The record before the server has counted anew: the total stays as it was. */
export function withReaction(record: PostReactions, emoji: string, did: string): PostReactions {
  const held = heldBy(record.reactions, did)
  const reactions = held ? withoutUser(record.reactions, held, did) : record.reactions
  const {count, users} = reactions[emoji] ?? {count: 0, users: []}
  return {...record, reactions: {...reactions, [emoji]: {count: count + 1, users: [...users, did]}}}
}

export function withoutReaction(record: PostReactions, emoji: string, did: string): PostReactions {
  const totalCount = Math.max(0, record.totalCount - 1)
  return {...record, reactions: withoutUser(record.reactions, emoji, did), totalCount}
}
