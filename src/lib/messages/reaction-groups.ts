import type {ReactionView} from '@/atproto/lexicon/chat'

interface Person {
  did: string
  displayName?: string
  handle?: string
}

export interface ReactionGroup {
  emoji: string
  senders: Person[]
  count: number
}

/** Who reacted with each emoji; the one that most people chose comes first. */
export function groupReactionsByEmoji(
  reactions: readonly ReactionView[] | undefined,
  members: readonly Person[],
): ReactionGroup[] {
  const groups = new Map<string, ReactionGroup>()
  for (const {value: emoji, sender} of reactions ?? []) {
    const group = groups.get(emoji) ?? {emoji, senders: [], count: 0}
    groups.set(emoji, group)
    const {displayName, handle} = members.find(({did}) => did === sender.did) ?? {}
    group.senders.push({did: sender.did, displayName, handle})
    group.count++
  }
  return [...groups.values()].sort((one, other) => other.count - one.count)
}
