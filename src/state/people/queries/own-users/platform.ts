import {useLingui} from '@lingui/react/macro'
import {useSession} from '@/state/session'
import {useMirvakUsersBulkQuery} from './own-users'

/** Which chat service serves a conversation, and who of its members is where. */
interface ConversationPlatform {
  /** The own chat, when everybody uses it. */
  platform: 'mirvak-enhanced' | 'rizazad-fallback'
  /** As long as there is no answer. */
  isLoading: boolean
  /** The last lookup failed, and there is still no answer: `retry` asks again. */
  isError: boolean
  retry: () => void
  mirvakMembers: string[]
  rizazadOnlyMembers: string[]
  allMembersOnMirvak: boolean
  currentUserOnMirvak: boolean
}

/** `isOwn` tells who uses the own backend; without it nobody knows yet. */
export function choosePlatform(
  userDid: string | undefined,
  memberDids: string[],
  isOwn: ((did: string) => boolean) | undefined,
): Omit<ConversationPlatform, 'isError' | 'retry'> {
  const others = memberDids.filter(did => did !== userDid)
  const mirvakMembers = isOwn ? others.filter(isOwn) : []
  const rizazadOnlyMembers = others.filter(did => !mirvakMembers.includes(did))
  const allMembersOnMirvak = !!isOwn && !rizazadOnlyMembers.length
  const currentUserOnMirvak = !!userDid && !!isOwn?.(userDid)
  return {
    platform: allMembersOnMirvak && currentUserOnMirvak ? 'mirvak-enhanced' : 'rizazad-fallback',
    isLoading: !isOwn,
    mirvakMembers,
    rizazadOnlyMembers,
    allMembersOnMirvak,
    currentUserOnMirvak,
  }
}

export function useConversationPlatform(memberDids: string[]): ConversationPlatform {
  const userDid = useSession().currentAccount?.did
  const {data, isError, refetch} = useMirvakUsersBulkQuery([...memberDids, userDid ?? ''])
  const isOwn = data && ((did: string) => Object.hasOwn(data, did))
  return {
    ...choosePlatform(userDid, memberDids, isOwn),
    isError: isError && !data,
    retry: () => void refetch(),
  }
}

/** For a button that only one chat has; the app's own road is `useConversationPlatform`. */
export function useCanUseMirvakChat(memberDids: string[]): boolean {
  const {isLoading, platform} = useConversationPlatform(memberDids)
  return !isLoading && platform === 'mirvak-enhanced'
}

/** For a head that names the chat's service. */
export function useConversationPlatformLabel(memberDids: string[]): string {
  const {t} = useLingui()
  const {isLoading, platform, rizazadOnlyMembers} = useConversationPlatform(memberDids)
  if (isLoading) return t`Loading...`
  if (platform === 'mirvak-enhanced') return t`Enhanced Chat`
  const {length: count} = rizazadOnlyMembers
  return count === 1 ? t`User` : t`${count} Users`
}
