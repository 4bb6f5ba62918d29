import {useMutation, useQuery, useQueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {ListItem, ListView} from '@/atproto/lexicon/graph'
import {validate} from '@/atproto/lexicon/validate'
import {registerAccountReset} from '@/base/account-scope'
import {until} from '@/lib/async/retry'
import {timeout} from '@/lib/async/wait'
import {RQKEY_ROOT as FEED_ROOT} from '@/state/feeds/queries/keys'
import {
  invalidateListMembersQuery,
  useChangeListMembers,
} from '@/state/lists/queries/list-members/query'
import {LISTED} from '@/state/people/queries/my-accounts/listed'
import {STALE} from '@/state/queries'
import {useAgent, useSession} from '@/state/session'
import {whenAppViewReady} from './appview'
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

/** In which own lists one account is. The network knows that by itself, however many are in them. */
export function useMembershipsOfQuery(actorDid: string) {
  const agent = useAgent()
  const {hasSession} = useSession()
  return useQuery({
    queryKey: [...KEY, actorDid],
    enabled: hasSession,
    staleTime: STALE.MINUTES.FIVE,
    queryFn: () => readMembershipsOf(agent, actorDid),
  })
}

const readMembershipsOf = (agent: Agent, actorDid: string) =>
  accumulate<Membership>(async cursor => {
    const asked = {actor: actorDid, limit: 100, cursor}
    const {data} = await agent.call('app.zudi.graph.getListsWithMembership', asked)
    const items = data.listsWithMembership.flatMap(({list, listItem}) =>
      listItem ? [{membershipUri: listItem.uri, listUri: list.uri, actorDid}] : [],
    )
    return {cursor: data.cursor, items}
  })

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
      change(added, 1, all => [...all, added])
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
      change(removed, -1, all => all.filter(({membershipUri}) => membershipUri !== gone))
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

interface Expected {
  /** How many the list holds once that service knows all that was changed here. */
  size: number
  /** Nothing where some came and others left: the number can be the old one then. */
  by: 1 | -1 | undefined
}

const awaited = new Map<string, Expected>()
registerAccountReset('list sizes', () => awaited.clear())

function useChangeMemberships() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const refresh = (uri: string, list: ListView | undefined) => {
    void invalidateListMembersQuery({queryClient, uri})
    void queryClient.invalidateQueries({queryKey: listKey(uri)})
    void queryClient.invalidateQueries({queryKey: [FEED_ROOT, `list|${uri}`]})
    // Those who are blocked or muted by a list can be thousands.
    const {muted, blocked} = list?.viewer ?? {}
    if (!list || muted || blocked) void queryClient.invalidateQueries({queryKey: [LISTED]})
  }
  /** Whoever reads the list too early loses those who have just come. The last change reads for all. */
  const refreshInTime = async ({listUri: uri, actorDid, membershipUri}: Membership, by: 1 | -1) => {
    const known = queryClient.getQueryData<ListView>(listKey(uri))?.listItemCount ?? Number.NaN
    const before = awaited.get(uri) ?? {size: known, by}
    const mine = {size: before.size + by, by: before.by === by ? by : undefined}
    awaited.set(uri, mine)
    const isLast = () => awaited.get(uri) === mine
    await timeout(LAG)
    let told: ListView | undefined
    await whenAppViewReady(agent, uri, list => {
      told = list
      return !isLast() || list?.listItemCount === mine.size
    })
    if (!mine.by) {
      // The service learns of changes in their order: with the last one it knows them all.
      const isIn = (all: Membership[]) => getMembership(all, uri, actorDid) === membershipUri
      await until(
        5,
        LAG,
        all => !isLast() || (!!all && isIn(all) === by > 0),
        () => readMembershipsOf(agent, actorDid),
      )
    }
    if (!isLast()) return
    awaited.delete(uri)
    refresh(uri, told)
  }
  return (changed: Membership, by: 1 | -1, change: (all: Membership[]) => Membership[]) => {
    // What is still on its way was read before the change.
    void queryClient.cancelQueries({queryKey: KEY})
    queryClient.setQueriesData<Membership[]>({queryKey: KEY}, all => all && change(all))
    void refreshInTime(changed, by)
  }
}
