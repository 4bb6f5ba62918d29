import {useQuery, useQueryClient} from '@tanstack/react-query'
import {askFriends} from '@/lib/voz/api/friends'
import {
  friendsWithMarks,
  type MarkedPerson,
  type SigFriend,
  type SigFriendList,
} from '@/lib/voz/people/friends'
import {noteOwnFollow} from '@/state/people/queries/profile/follow'
import {useAgent} from '@/state/session'
import {useRenewVozPlayerCard} from '@/state/voz/queries/players'
import {
  followPerson,
  followUri,
  friendMark,
  settleFriendMarks,
  unfollowPerson,
  useFriendMarks,
} from './marks'

const FRESH_MS = 10_000

const keyOf = (me = '') => ['sig-friends', me]

async function askAndSettle(me: string): Promise<SigFriendList> {
  const list = await askFriends()
  settleFriendMarks(me, list)
  return list
}

export interface VozFriendsView {
  people: readonly SigFriend[]
  /** Nothing is known yet. */
  isLoading: boolean
  /** Nothing could be read, and nothing is kept from before. */
  isFailed: boolean
  retry: () => void
}

interface Input {
  me: string | undefined
  enabled: boolean
  /** The list is on the screen: it then keeps up with who plays. */
  inSight: boolean
}

const NOBODY: VozFriendsView = {people: [], isLoading: false, isFailed: false, retry() {}}

/** The player's friends at the tables, with what was changed here a moment ago. */
export function useSigFriends({me, enabled, inSight}: Input): VozFriendsView {
  const view = useView(me, enabled && !!me, inSight)
  return enabled ? view : NOBODY
}

/** The same from what another page has read. It asks for nothing. */
export const useSigFriendsHere = (me: string | undefined) => useView(me, false, false)

function useView(me: string | undefined, enabled: boolean, inSight: boolean): VozFriendsView {
  const marks = useFriendMarks(me)
  const {data, isPending, isError, refetch} = useQuery({
    queryKey: keyOf(me),
    queryFn: () => askAndSettle(me!),
    enabled,
    staleTime: FRESH_MS,
    retry: false,
    refetchInterval: inSight ? FRESH_MS : false,
    refetchOnWindowFocus: inSight,
  })
  if (!me) return NOBODY
  return {
    people: friendsWithMarks(data?.people ?? [], marks),
    isLoading: enabled && isPending,
    isFailed: isError && !data,
    retry: () => void refetch(),
  }
}

/** Follows people, and no longer. Both tell whether it was done. */
export function useSigFollow() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const renewCard = useRenewVozPlayerCard()
  const me = agent.did

  const told = async (person: MarkedPerson, change: Promise<boolean>) => {
    const isDone = await change
    if (!isDone || !me) return isDone
    const {did, name, avatar, handle = ''} = person
    const rkey = friendMark(me, did)?.rkey
    const profile = {did, handle, displayName: name, avatar: avatar ?? undefined}
    noteOwnFollow(queryClient, me, profile, rkey && followUri(me, rkey))
    renewCard(did)
    return true
  }
  return {
    follow: async (person: MarkedPerson) => !!me && told(person, followPerson(person, {agent, me})),
    unfollow: async (person: MarkedPerson & {rkey?: string}) =>
      !!me && told(person, unfollowPerson(person, {agent, me})),
  }
}
