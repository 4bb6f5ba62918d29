import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {isDeletedAccount} from '@/lib/strings/handles'
import type {Chat} from './merge'

export const nameKey = (person: {handle: string; displayName?: string}) =>
  createSanitizedDisplayName(person, true).toLowerCase()

/** The names that several people have with whom the user writes. */
export function sharedNames(chats: readonly Chat[], userDid: string | undefined): string[] {
  const owners = new Map<string, string>()
  const found = new Set<string>()
  for (const {isGroup, convo, own} of chats) {
    const other = !isGroup && (convo ?? own)?.members.find(({did}) => did !== userDid)
    if (!other || isDeletedAccount(other)) continue
    const name = nameKey(other)
    if ((owners.get(name) ?? other.did) !== other.did) found.add(name)
    owners.set(name, other.did)
  }
  return [...found].sort()
}
