import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {useSteadyOrder} from '@/base/steady-order'
import {mergeConversations} from '@/lib/messages/merge'
import {byMessageRank} from '@/lib/people/message-rank'
import {isDeletedAccount} from '@/lib/strings/handles'
import {useMirvakConversationsQuery} from '@/state/messages/own/conversations'
import {useLeftConvos} from '@/state/messages/queries/left'
import {useListConvosQuery} from '@/state/messages/queries/list'
import {useActorAutocompleteQuery} from '@/state/people/queries/actor-autocomplete'
import {useProfileFollowsQuery} from '@/state/people/queries/graph/follows'
import {useIsBlocked} from '@/state/people/queries/my-accounts/avoided'
import {useSession} from '@/state/session'

const FOUND_MOST = 20

export function once(profiles: readonly AnyProfileView[], userDid: string): AnyProfileView[] {
  const all = new Map<string, AnyProfileView>()
  for (const profile of profiles) {
    const isSomebody = profile.did !== userDid && !isDeletedAccount(profile)
    if (isSomebody && !all.has(profile.did)) all.set(profile.did, profile)
  }
  return [...all.values()]
}

/** Whoever writes while people are being chosen from stays in their place: one press can send something. */
export function useSteadyPeople(isKnown: boolean) {
  const {steady} = useSteadyOrder(isKnown)
  return (people: readonly AnyProfileView[]) => {
    const rows = people.map(person => ({key: person.did, person}))
    return steady('people', rows).map(({person}) => person)
  }
}

/** The people that the user writes with, on either chat service, the last one first. */
export function useRecentPeople(enabled: boolean): {people: AnyProfileView[]; isPending: boolean} {
  const did = useSession().currentAccount?.did ?? ''
  const left = useLeftConvos()
  const {data, isPending} = useListConvosQuery({status: 'accepted', enabled: enabled && !!did})
  const own = useMirvakConversationsQuery()
  if (!enabled) return {people: [], isPending: false}
  const convos = data?.pages.flatMap(page => page.convos) ?? []
  const chats = mergeConversations(
    convos.filter(({id}) => !left.includes(id)),
    (own.data ?? []).filter(({type, status}) => type !== 'group' && status !== 'request'),
  )
  const people = chats
    .toSorted((a, b) => b.at - a.at)
    .flatMap(({convo, own}) => (convo ?? own)?.members ?? []) as AnyProfileView[]
  return {people, isPending: isPending || own.isPending}
}

/**
 * Who is offered: those found by a text, or without one those whom the user knows. Neither the user nor
 * anybody who is blocked, but where `withAll` is set: a list can hold them.
 */
export function useSearchablePeople(query: string, showRecentConvos: boolean, withAll = false) {
  const did = useSession().currentAccount?.did ?? ''
  const isSearch = query.trim() !== ''
  const found = useActorAutocompleteQuery(query, true, FOUND_MOST)
  const recent = useRecentPeople(showRecentConvos)
  const follows = useProfileFollowsQuery(did)
  const isBlocked = useIsBlocked()
  const inPlace = useSteadyPeople(!recent.isPending)
  const offered = (profiles: readonly AnyProfileView[]) =>
    withAll ? once(profiles, '') : once(profiles, did).filter(person => !isBlocked(person.did))
  if (isSearch) {
    return {
      people: offered(byMessageRank(found.data ?? [])),
      isPending: found.isPending,
      error: found.data ? undefined : found.error,
      refetch: found.refetch,
      loadMore() {},
    }
  }
  const followed = follows.data?.pages.flatMap(page => page.follows) ?? []
  const {hasNextPage, isFetchingNextPage, fetchNextPage, error} = follows
  const people = inPlace(offered([...recent.people, ...byMessageRank(followed)]))
  return {
    people,
    isPending: !people.length && (follows.isPending || recent.isPending),
    error: people.length ? undefined : error,
    refetch: follows.refetch,
    loadMore() {
      if (hasNextPage && !isFetchingNextPage && !error) void fetchNextPage()
    },
  }
}
