import type {ChatMember} from '@/lib/messages/api/types'

/** The admins first, and among equals the reader; the others as they came. */
export function membersInOrder(members: readonly ChatMember[], userDid: string): ChatMember[] {
  const rank = ({did, role}: ChatMember) => (role === 'admin' ? 2 : 0) + (did === userDid ? 1 : 0)
  return members.toSorted((one, other) => rank(other) - rank(one))
}
