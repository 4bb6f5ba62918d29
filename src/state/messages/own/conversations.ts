import {type QueryClient, queryOptions, skipToken, useQuery} from '@tanstack/react-query'
import {useState} from 'react'
import {keeper} from '@/base/same'
import {timeOf} from '@/base/time'
import {listConversations} from '@/lib/messages/api/conversations'
import type {MirvakConversation, WireMessage} from '@/lib/messages/api/types'
import {memberKey} from '@/lib/messages/merge'
import {STALE} from '@/state/queries'
import type {Held} from '@/state/queries/held-behind'
import {useSession} from '@/state/session'

/** Begins the key of everybody's own conversations; the DID follows. */
export const RQUERY_MIRVAK_CONVOS_KEY = ['own-convos']
const keyOf = (did: string) => [...RQUERY_MIRVAK_CONVOS_KEY, did]
const firstKeyOf = (did = '') => ['own-convos-first', did]

const PAGE = 100

type Change = (conversations: MirvakConversation[]) => MirvakConversation[]

/** What the socket tells while the list is being read: the answer may be older than that. */
const readings = new Set<Change[]>()

export async function readOwnConversations(
  onFirst: (conversations: MirvakConversation[]) => void = () => {},
): Promise<MirvakConversation[]> {
  const heard: Change[] = []
  readings.add(heard)
  try {
    const all = new Map<string, MirvakConversation>()
    let cursor: string | undefined
    do {
      const page = await listConversations(undefined, {cursor, limit: PAGE})
      const before = all.size
      for (const conversation of page.data) all.set(conversation.id, conversation)
      if (!before) onFirst([...all.values()])
      cursor = all.size > before ? page.cursor : undefined
    } while (cursor)
    return heard.reduce((conversations, change) => change(conversations), [...all.values()])
  } finally {
    readings.delete(heard)
  }
}

function conversationsOf(did: string | undefined) {
  const queryKey = keyOf(did ?? '')
  return queryOptions({
    queryKey,
    queryFn: ({client}) =>
      readOwnConversations(conversations => {
        if (!client.getQueryData(queryKey)) client.setQueryData(firstKeyOf(did), conversations)
      }),
    enabled: !!did,
    staleTime: STALE.SECONDS.THIRTY,
  })
}

/** All of the user's own conversations, requests and archived ones included. */
export function useMirvakConversationsQuery(held: Held = {}) {
  const did = useSession().currentAccount?.did
  return useQuery({...conversationsOf(did), ...held.query})
}

/** What `select` takes from them: whoever reads that is not drawn for each message. */
export function useOwnConversationsPart<Part>(select: (all: MirvakConversation[]) => Part) {
  const did = useSession().currentAccount?.did
  const [kept] = useState(() => keeper<Part>())
  return useQuery({...conversationsOf(did), select: all => kept(select(all))}).data
}

/**
 * The first of them, while all are read for the first time. For a list that shows what there is: whoever asks whether a
 * conversation exists has to wait for all.
 */
export function useFirstOwnConversations() {
  const did = useSession().currentAccount?.did
  return useQuery<MirvakConversation[]>({queryKey: firstKeyOf(did), queryFn: skipToken}).data
}

/** Finds the own conversation between two by their key. A group of the same two is another one. */
export function mapOwnConversations(conversations: MirvakConversation[]) {
  const between = conversations.filter(({type}) => type !== 'group')
  return new Map(between.map(({id, members}) => [memberKey(members), {convoId: id}]))
}

const NONE: MirvakConversation[] = []

export function useMirvakConvoMapping(held?: Held) {
  const {data: mirvakConversations = NONE} = useMirvakConversationsQuery(held)
  return {mirvakConversations, mirvakConvoState: mapOwnConversations(mirvakConversations)}
}

export function changeOwnConversations(queryClient: QueryClient, did: string, change: Change) {
  for (const heard of readings) heard.push(change)
  queryClient.setQueryData<MirvakConversation[]>(keyOf(did), now => now && change(now))
}

/** Reads the list anew if it is on screen, or else when it is next looked at. */
export const rereadOwnConversations = (queryClient: QueryClient, did: string) =>
  queryClient.invalidateQueries({queryKey: keyOf(did)})

export const getOwnConversations = (queryClient: QueryClient, did: string) =>
  queryClient.getQueryData<MirvakConversation[]>(keyOf(did))

/** Whether a message counts until it is read: others' words do, lines about the group don't. */
export const isUnread = ({sender, embed}: WireMessage, userDid: string) =>
  sender.did !== userDid && embed?.type !== 'system'

/** A new message moves its conversation to the top, where it counts until it is read. */
export const withMessage =
  (message: WireMessage, userDid: string): Change =>
  conversations => {
    const found = conversations.find(({id}) => id === message.conversationId)
    const isNews = found && timeOf(message.createdAt) > timeOf(found.lastMessageAt)
    if (!isNews || found.lastMessage?.id === message.id) return conversations
    const moved: MirvakConversation = {
      ...found,
      lastMessage: message,
      lastMessageAt: message.createdAt,
      unreadCount: (found.unreadCount ?? 0) + (isUnread(message, userDid) ? 1 : 0),
      // Who answers a request has accepted it.
      status: message.sender.did === userDid ? 'accepted' : found.status,
    }
    return [moved, ...conversations.filter(one => one !== found)]
  }

/** An edit, a deletion or a reaction shows in the row when it is of the last message. */
export const withChangedMessage =
  (message: WireMessage): Change =>
  conversations =>
    conversations.map(one =>
      one.lastMessage?.id === message.id ? {...one, lastMessage: message} : one,
    )

/** A service that gives each message a time of its own can be a little ahead of the clock. */
const AHEAD_MS = 1000

/** The user has read everything until then, here or on another phone. */
export const withRead =
  (conversationId: string, readAt: string): Change =>
  conversations =>
    conversations.map(one =>
      one.id === conversationId && timeOf(readAt) + AHEAD_MS > timeOf(one.lastMessageAt)
        ? {...one, unreadCount: 0}
        : one,
    )
