import {trimmed} from '@/base/values'

/** The reason of a push that tells of a new follower among the players. */
export const SIG_FOLLOW_PUSH = 'sig_follow'

interface Follow {
  did: string
  name: string
  avatar: string | null
}

const DID = /^did:[a-z0-9]+:[\w.:%-]{1,2048}$/
const HANDLE = /^[a-z0-9-]+(\.[a-z0-9-]+)+$/i

export function sigFollowPush(payload: unknown): Follow | null {
  if (typeof payload !== 'object' || payload === null) return null
  const {reason, did: given, name: called, avatar: picture} = payload as Record<string, unknown>
  const did = trimmed(given)
  if (reason !== SIG_FOLLOW_PUSH || !DID.test(did) || did.startsWith('did:guest:')) return null
  const name = trimmed(called)
  const avatar = trimmed(picture)
  return {
    did,
    name: HANDLE.test(name) ? name.split('.')[0] : name,
    avatar: /^https:\/\//i.test(avatar) ? avatar : null,
  }
}

export const followerProfile = (follow: Follow) => ({kind: 'person' as const, ...follow})

/** While the app is in front it tells of a new follower itself. */
export const followPushByPhone = (payload: unknown, appState: string): boolean =>
  appState !== 'active' && sigFollowPush(payload) !== null
