import type {AnyProfileView} from '@/atproto/lexicon/actor'

type Asked = Pick<AnyProfileView, 'associated' | 'viewer'>

/** Whether an account takes messages from the reader. */
export function canBeMessaged({associated, viewer}: Asked): boolean {
  switch (associated?.chat?.allowIncoming) {
    case undefined:
    case 'all':
      return true
    case 'following':
      return !!viewer?.followedBy
    default:
      return false
  }
}
