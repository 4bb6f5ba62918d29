import {useIsFocused} from '@react-navigation/native'
import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {
  createContext,
  type PropsWithChildren,
  useContext,
  useEffect,
  useLayoutEffect,
  useState,
  useSyncExternalStore,
} from 'react'
import {keeper} from '@/base/same'
import type {ConvoItem} from '@/lib/messages/items'
import {isMirvakConvoActive} from '@/lib/messages/view'
import {MirvakDebug} from '@/logger/debug'
import {useAppState} from '@/platform/app-state'
import {RQKEY as profileKey} from '@/state/people/queries/profile/query'
import {currentAccount} from '@/state/session/current-account'
import {useIsInSight} from '@/state/shell/in-sight'
import {ownConvoOnScreen} from '../current-convo'
import {type ActiveOwnConvo, MirvakConvoAgent, type OwnConvoSnapshot} from './agent'
import {getOwnConversations} from './conversations'
import {type Prefetched, prefetchKey} from './prefetch'

interface Extras {
  typingUsers: string[]
  presence: OwnConvoSnapshot['presence']
  /** Of the first other member. */
  isOtherUserOnline: boolean
  otherUserLastActive: string | null
  sendTyping?: (isTyping: boolean) => void
}

const NO_EXTRAS: Extras = {
  typingUsers: [],
  presence: {},
  isOtherUserOnline: false,
  otherUserLastActive: null,
}

const AgentContext = createContext<MirvakConvoAgent | undefined>(undefined)
AgentContext.displayName = 'MirvakConvoContext'

interface Props {
  convoId: string
  userDid: string
  /** Everybody, the user included. */
  memberDids: string[]
}

/** Holds one agent for the conversation for as long as the page stands. */
export function MirvakConvoProvider({
  convoId,
  userDid,
  memberDids,
  children,
}: PropsWithChildren<Props>) {
  const queryClient = useQueryClient()
  const [agent, setAgent] = useState<MirvakConvoAgent>()
  useLayoutEffect(() => {
    const prefetchedData = queryClient.getQueryData<Prefetched>(prefetchKey(convoId))
    const mine = new MirvakConvoAgent({convoId, userDid, memberDids, prefetchedData})
    MirvakDebug.log('PROVIDER', 'agent made', {convoId, isPrefetched: !!prefetchedData})
    void mine.init()
    setAgent(mine)
    return () => {
      keepForNextTime(queryClient, mine)
      mine.destroy()
      MirvakDebug.log('PROVIDER', 'agent destroyed', {convoId})
    }
  }, [queryClient, convoId, userDid])
  // Before the first picture: nobody sees the gap.
  if (agent?.convoId !== convoId || agent.userDid !== userDid) return null
  return <Provided agent={agent}>{children}</Provided>
}

/** Whoever comes back finds it as it was, unless they have deleted it. */
function keepForNextTime(queryClient: QueryClient, agent: MirvakConvoAgent) {
  const {convoId, userDid} = agent
  const kept = agent.keep()
  const isListed = getOwnConversations(queryClient, userDid)?.some(({id}) => id === convoId) ?? true
  if (kept && isListed && currentAccount.get()?.did === userDid) {
    queryClient.setQueryData(prefetchKey(convoId), kept)
  }
}

function Provided({agent, children}: PropsWithChildren<{agent: MirvakConvoAgent}>) {
  const isFocused = useIsFocused()
  const isInFront = useAppState() === 'active'
  useEffect(() => {
    if (!isInFront) agent.suspend()
    else if (isFocused) agent.resume()
    else agent.background()
  }, [agent, isFocused, isInFront])
  const isInSight = useIsInSight()
  useEffect(() => agent.look(isInSight), [agent, isInSight])
  useOnScreen(agent.convoId, isFocused)
  return (
    <AgentContext value={agent}>
      <BlockWatch agent={agent} />
      {children}
    </AgentContext>
  )
}

/** Also under a menu or a photo: what is tapped there closes them, and leads back here. */
function useOnScreen(convoId: string, isFocused: boolean) {
  useEffect(() => {
    if (!isFocused) return
    ownConvoOnScreen.set(convoId)
    // The next page may have told of itself already.
    return () => ownConvoOnScreen.set(now => (now === convoId ? undefined : now))
  }, [convoId, isFocused])
}

/** What can't be sent may mean that the other has blocked the user: their profile tells. */
function BlockWatch({agent: {memberDids, userDid}}: {agent: MirvakConvoAgent}) {
  const queryClient = useQueryClient()
  const failed = useOwnConvoPart(({items}) => {
    const last = items.at(-1)
    return last?.type === 'pending-message' && last.failed ? last.key : undefined
  })
  const others = memberDids.filter(did => did !== userDid)
  const other = others.length === 1 ? others[0] : undefined
  useEffect(() => {
    if (failed && other) void queryClient.invalidateQueries({queryKey: profileKey(other)})
  }, [queryClient, failed, other])
  return null
}

function extrasOf(
  {typingUsers, presence, presenceDetails, sendTyping}: OwnConvoSnapshot,
  {memberDids, userDid}: Pick<MirvakConvoAgent, 'memberDids' | 'userDid'>,
): Extras {
  const other = memberDids.find(did => did !== userDid) ?? ''
  return {
    typingUsers,
    presence,
    isOtherUserOnline: presence[other] === 'online',
    otherUserLastActive: presenceDetails?.[other]?.lastActiveAt ?? null,
    sendTyping,
  }
}

const nobody = () => () => {}

/**
 * What `select` takes from the open own conversation: a view that reads a part of it is drawn for that part alone.
 * Nothing outside of one.
 */
export function useOwnConvoPart<Part>(select: (convo: OwnConvoSnapshot) => Part) {
  const agent = useContext(AgentContext)
  const [kept] = useState(() => keeper<Part | undefined>())
  const part = () => kept(agent && select(agent.getSnapshot()))
  return useSyncExternalStore(agent?.subscribe ?? nobody, part, part)
}

const whole = (convo: OwnConvoSnapshot) => convo

/** Nothing outside an own conversation. */
export const useMirvakConvoOptional = () => useOwnConvoPart(whole)

/**
 * For views that only the own chat has; the app's own serve both, by `useMirvakConvoOptional`. So is
 * `useMirvakConvoActive`.
 */
export function useMirvakConvo(): OwnConvoSnapshot {
  const convo = useMirvakConvoOptional()
  if (!convo) throw new Error('useMirvakConvo must be used within a MirvakConvoProvider')
  return convo
}

const isActive = (convo: OwnConvoSnapshot): convo is ActiveOwnConvo => isMirvakConvoActive(convo)

export function useMirvakConvoActive(): ActiveOwnConvo {
  const convo = useMirvakConvoOptional()
  if (!convo) throw new Error('useMirvakConvoActive must be used within a MirvakConvoProvider')
  if (isActive(convo)) return convo
  throw new Error('useMirvakConvoActive must only be rendered when the Mirvak convo is ready.')
}

/** For what needs all of them; the app's own views take the one that they draw. */
export function useMirvakExtras(): Extras {
  const agent = useContext(AgentContext)
  return useOwnConvoPart(convo => extrasOf(convo, agent!)) ?? NO_EXTRAS
}

export const useMirvakTypingUsers = () =>
  useOwnConvoPart(({typingUsers}) => typingUsers) ?? NO_EXTRAS.typingUsers

const OFFLINE = {isOnline: false, lastActive: null}

/** For pages of the own chat alone, as the two below: the app's own serve both chats. */
export function useMirvakOnlineStatus() {
  const agent = useContext(AgentContext)
  const status = useOwnConvoPart(convo => {
    const {isOtherUserOnline: isOnline, otherUserLastActive: lastActive} = extrasOf(convo, agent!)
    return {isOnline, lastActive}
  })
  return status ?? OFFLINE
}

export function useMirvakSendMessage() {
  const send = useOwnConvoPart(({sendMessage}) => sendMessage)
  return send && ((text: string) => send(text))
}

export const useMirvakFetchHistory = () =>
  useOwnConvoPart(({fetchMessageHistory}) => fetchMessageHistory)

export const useMirvakItems = (): ConvoItem[] | undefined => useOwnConvoPart(({items}) => items)
