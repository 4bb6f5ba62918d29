import {list, text} from '@/atproto/lexicon/read'
import {useSteadyOrder} from '@/base/steady-order'
import {invitedToTable, invitesIn, type WaitingInvite} from '@/lib/games/invites'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {useMirvakConversationsQuery} from '@/state/messages/own/conversations'
import {useIsBlocked} from '@/state/people/queries/my-accounts/avoided'
import {useSession} from '@/state/session'
import {useSigInvites} from '@/state/voz/online/invites'
import {Storage, useStorage} from '@/storage'

const store = new Storage({id: 'mirvak_games_hub_invites'})
const DISMISSED = ['dismissed']
const DISMISSED_KEPT = 60
const NONE: string[] = []

/**
 * The invites to games that wait in the own chat or at a table, newest first; none from whom the user
 * blocks. `live`: they are looked at.
 */
export function useWaitingInvites(live = false): WaitingInvite[] {
  const me = useSession().currentAccount?.did
  const {data: conversations, dataUpdatedAt} = useMirvakConversationsQuery()
  const [dismissed = NONE] = useStorage(store, DISMISSED, list(text))
  const isBlocked = useIsBlocked()
  const tables = useSigInvites({me, enabled: true, live}).waiting.map(invitedToTable)
  return [
    ...tables.filter(({id}) => !dismissed.includes(id)),
    ...waiting(conversations ?? [], me, dismissed, dataUpdatedAt),
  ]
    .filter(({from}) => !isBlocked(from.did))
    .sort((one, other) => other.at - one.at)
}

/** The same for a page that lists them: while it is seen, a new one pushes none away. */
export function useInvitesInPlace(isSeen: boolean): WaitingInvite[] {
  const {steady} = useSteadyOrder(isSeen)
  const rows = useWaitingInvites(isSeen).map(invite => ({key: invite.id, invite}))
  return steady('invites', rows).map(({invite}) => invite)
}

/** With `_readAt`, old invites go each time the chats are read, also when nothing else has changed. */
const waiting = (
  conversations: readonly MirvakConversation[],
  me: string | undefined,
  dismissed: readonly string[],
  _readAt: number,
) => invitesIn(conversations, me, dismissed, Date.now())

/** By the message that carries it, which the chat keeps, or by its own name. */
export function dismissInvite(id: string) {
  const others = (store.get(DISMISSED, list(text)) ?? []).filter(one => one !== id)
  store.set(DISMISSED, [id, ...others].slice(0, DISMISSED_KEPT))
}
