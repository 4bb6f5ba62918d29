import {useMutation, useQuery, useQueryClient} from '@tanstack/react-query'
import type {ListItem} from '@/atproto/lexicon/graph'
import {validate} from '@/atproto/lexicon/validate'
import {RQKEY_ROOT as FEED_ROOT} from '@/state/feeds/queries/keys'
import {
  invalidateListMembersQuery,
  useChangeListMembers,
} from '@/state/lists/queries/list-members/query'
import {STALE} from '@/state/queries'
import {useAgent, useSession} from '@/state/session'
import {RQKEY as listKey} from './list'
import {accumulate} from './read-all'

/** One account in one of the signed-in account's own lists. */
export interface Membership {
  membershipUri: string
  listUri: string
  actorDid: string
}

const COLLECTION = 'app.zudi.graph.listitem'
const KEY = ['list-memberships']

/**
 * Every membership of every own list, read from the account's own records: nobody else can ask the
 * network in which of their lists somebody is. It can take many calls.
 */
export function useDangerousListMembershipsQuery() {
  const agent = useAgent()
  const {hasSession} = useSession()
  return useQuery({
    queryKey: KEY,
    enabled: hasSession,
    staleTime: STALE.MINUTES.FIVE,
    queryFn: () =>
      accumulate<Membership>(async cursor => {
        const {data} = await agent.call('com.atproto.repo.listRecords', {
          repo: agent.assertDid,
          collection: COLLECTION,
          limit: 100,
          cursor,
        })
        const items = data.records.flatMap(({uri, value}) => {
          const item = validate(COLLECTION, value)
          if (!item.success) return []
          const {list, subject} = item.value as ListItem
          return [{membershipUri: uri, listUri: list, actorDid: subject}]
        })
        return {cursor: data.cursor, items}
      }),
  })
}

/** The record that puts the account into the list; false where there is none, nothing while it is not known. */
export function getMembership(
  memberships: Membership[] | undefined,
  listUri: string,
  actorDid: string,
): string | false | undefined {
  if (!memberships) return undefined
  const isIt = (m: Membership) => m.listUri === listUri && m.actorDid === actorDid
  return memberships.find(isIt)?.membershipUri ?? false
}

interface Options {
  onSuccess?: () => void
  onError?: (error: Error) => void
}

export function useListMembershipAddMutation(options: Options = {}) {
  const agent = useAgent()
  const change = useChangeMemberships()
  const members = useChangeListMembers()
  return useMutation({
    mutationFn: async ({listUri, actorDid}: {listUri: string; actorDid: string}) => {
      const {uri} = await agent.createRecord(COLLECTION, {list: listUri, subject: actorDid})
      return {membershipUri: uri, listUri, actorDid}
    },
    onError: useOnFailure(options),
    onSuccess(added) {
      change(added.listUri, all => [...all, added])
      members.add(added.listUri, added.membershipUri, added.actorDid)
      options.onSuccess?.()
    },
  })
}

export function useListMembershipRemoveMutation(options: Options = {}) {
  const agent = useAgent()
  const change = useChangeMemberships()
  const members = useChangeListMembers()
  return useMutation({
    mutationFn: async ({membershipUri}: Membership) => {
      await agent.deleteRecord(membershipUri)
    },
    onError: useOnFailure(options),
    onSuccess(_, removed) {
      const {listUri, membershipUri: gone} = removed
      change(listUri, all => all.filter(({membershipUri}) => membershipUri !== gone))
      members.remove(listUri, gone)
      options.onSuccess?.()
    },
  })
}

/** The record may be written all the same, where only the answer was lost: a second try would write another. */
function useOnFailure({onError}: Options) {
  const queryClient = useQueryClient()
  return (error: Error) => {
    void queryClient.invalidateQueries({queryKey: KEY})
    onError?.(error)
  }
}

/** The network's service needs a moment to take note of a change. */
const LAG = 1000

function useChangeMemberships() {
  const queryClient = useQueryClient()
  const refresh = (uri: string) => {
    void invalidateListMembersQuery({queryClient, uri})
    void queryClient.invalidateQueries({queryKey: listKey(uri)})
    void queryClient.invalidateQueries({queryKey: [FEED_ROOT, `list|${uri}`]})
  }
  return (listUri: string, change: (all: Membership[]) => Membership[]) => {
    // What is still on its way was read before the change.
    void queryClient.cancelQueries({queryKey: KEY})
    queryClient.setQueryData<Membership[]>(KEY, all => all && change(all))
    setTimeout(refresh, LAG, listUri)
  }
}
