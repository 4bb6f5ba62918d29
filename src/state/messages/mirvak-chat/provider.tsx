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
import type {ConvoItem} from '@/lib/messages/items'
import {isMirvakConvoActive} from '@/lib/messages/view'
import {MirvakDebug} from '@/logger/debug'
import {useAppState} from '@/platform/app-state'
import {RQKEY as profileKey} from '@/state/people/queries/profile/query'
import {currentAccount} from '@/state/session/current-account'
import {ownConvoOnScreen} from '../current-convo'
import {type ActiveMirvakConvo, MirvakConvoAgent, type MirvakConvoSnapshot} from './agent'
import {getConversations} from './conversations'
import {type Prefetched, prefetchKey} from './prefetch'

interface Extras {
  typingUsers: string[]
  presence: MirvakConvoSnapshot['presence']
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

const ConvoContext = createContext<MirvakConvoSnapshot | undefined>(undefined)
const ExtrasContext = createContext(NO_EXTRAS)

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
  const isListed = getConversations(queryClient, userDid)?.some(({id}) => id === convoId) ?? true
  if (kept && isListed && currentAccount.get()?.did === userDid) {
    queryClient.setQueryData(prefetchKey(convoId), kept)
  }
}

function Provided({agent, children}: PropsWithChildren<{agent: MirvakConvoAgent}>) {
  const snapshot = useSyncExternalStore(agent.subscribe, agent.getSnapshot, agent.getSnapshot)
  const isFocused = useIsFocused()
  const isInFront = useAppState() === 'active'
  useEffect(() => {
    if (!isInFront) agent.suspend()
    else if (isFocused) agent.resume()
    else agent.background()
  }, [agent, isFocused, isInFront])
  useOnScreen(agent.convoId, isFocused)
  useBlockState(snapshot, agent)
  return (
    <ConvoContext value={snapshot}>
      <ExtrasContext value={extrasOf(snapshot, agent)}>{children}</ExtrasContext>
    </ConvoContext>
  )
}

function useOnScreen(convoId: string, isFocused: boolean) {
  useEffect(() => {
    if (!isFocused) return
    ownConvoOnScreen.set(convoId)
    // The next page may have told of itself already.
    return () => ownConvoOnScreen.set(now => (now === convoId ? undefined : now))
  }, [convoId, isFocused])
}

/** What can't be sent may mean that the other has blocked the user: their profile tells. */
function useBlockState({items}: MirvakConvoSnapshot, {memberDids, userDid}: MirvakConvoAgent) {
  const queryClient = useQueryClient()
  const last = items.at(-1)
  const failed = last?.type === 'pending-message' && last.failed ? last.key : undefined
  const others = memberDids.filter(did => did !== userDid)
  const other = others.length === 1 ? others[0] : undefined
  useEffect(() => {
    if (failed && other) void queryClient.invalidateQueries({queryKey: profileKey(other)})
  }, [queryClient, failed, other])
}

function extrasOf(
  {typingUsers, presence, presenceDetails, sendTyping}: MirvakConvoSnapshot,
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

export function useMirvakConvo(): MirvakConvoSnapshot {
  const convo = useContext(ConvoContext)
  if (!convo) throw new Error('useMirvakConvo must be used within a MirvakConvoProvider')
  return convo
}

const isActive = (convo: MirvakConvoSnapshot): convo is ActiveMirvakConvo =>
  isMirvakConvoActive(convo)

export function useMirvakConvoActive(): ActiveMirvakConvo {
  const convo = useContext(ConvoContext)
  if (!convo) throw new Error('useMirvakConvoActive must be used within a MirvakConvoProvider')
  if (isActive(convo)) return convo
  throw new Error('useMirvakConvoActive must only be rendered when the Mirvak convo is ready.')
}

/** Nothing outside an own conversation. */
export const useMirvakConvoOptional = () => useContext(ConvoContext)

export const useMirvakExtras = () => useContext(ExtrasContext)

export const useMirvakTypingUsers = () => useMirvakExtras().typingUsers

export const useMirvakItems = (): ConvoItem[] | undefined => useMirvakConvoOptional()?.items
