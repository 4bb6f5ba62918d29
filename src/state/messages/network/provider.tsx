import {i18n, type MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useIsFocused} from '@react-navigation/native'
import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {
  createContext,
  type PropsWithChildren,
  useContext,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react'
import {createBackoff} from '@/base/backoff'
import {memberKey} from '@/lib/messages/merge'
import {useAppState} from '@/platform/app-state'
import {hasLeft, unmarkLeft} from '@/state/messages/queries/left'
import {RQKEY_ROOT} from '@/state/messages/queries/list'
import {findNetworkConvo, precacheConvoQuery} from '@/state/messages/queries/network-convo'
import {useMarkConvoRead} from '@/state/messages/queries/read'
import {RQKEY as profileKey} from '@/state/people/queries/profile/query'
import {useAgent} from '@/state/session'
import {useIsInSight} from '@/state/shell/in-sight'
import {MessagesEventBus} from '../events/bus'
import {useMirvakConvoMapping} from '../own/conversations'
import {tellRefusal} from '../own/refusals'
import {Convo} from './convo'
import {ACTIVE_POLL_INTERVAL, INACTIVE_TIMEOUT, LONGEST_PAUSE} from './intervals'
import {isConvoActive, type NetworkConvoState} from './state'

const NetworkConvoContext = createContext<NetworkConvoState | undefined>(undefined)
NetworkConvoContext.displayName = 'NetworkConvoContext'

interface Held {
  convo: Convo
  events: MessagesEventBus
}

/**
 * Holds one of the network's conversations for as long as its page stands, whichever service serves it.
 * Where it is the network's own, its log is followed from the first page of messages on.
 */
export function NetworkConvoProvider({convoId, children}: PropsWithChildren<{convoId: string}>) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const [held, setHeld] = useState<Held>()
  useLayoutEffect(() => {
    if (!agent.did) return
    const events = new MessagesEventBus({agent, isAtRest: true})
    const placeholder = findNetworkConvo(queryClient, convoId)
    const convo = new Convo({convoId, agent, events, placeholder})
    convo.onEvent(event => {
      if (event.type === 'closed') tellWhyClosed(event.reason)
      else if (event.type === 'sent') showAgain(queryClient, convoId)
      else refreshBlockState(queryClient, convo, event.accountDids)
    })
    convo.init()
    setHeld({convo, events})
    return () => {
      convo.close()
      events.suspend()
    }
  }, [agent, queryClient, convoId])
  // Before the first picture: nobody sees the gap.
  if (held?.convo.convoId !== convoId) return null
  return <Provided {...held}>{children}</Provided>
}

/** What the network's chat answers where nothing can be sent, and what its user is told. */
const CLOSED: Record<string, MessageDescriptor> = {
  'recipient has disabled incoming messages': msg`This account takes no messages.`,
  'recipient requires incoming messages to come from someone they follow': msg`This account takes messages only from people it follows.`,
  'recipient does not exist': msg`This account is no longer there.`,
}

function tellWhyClosed(reason: string) {
  const text = CLOSED[reason]
  if (text) tellRefusal(new Error(i18n._(text)))
}

/** Whoever writes where they had deleted the chat has it back among the others at once. */
function showAgain(queryClient: QueryClient, convoId: string) {
  if (!hasLeft(convoId)) return
  unmarkLeft(convoId)
  void queryClient.invalidateQueries({queryKey: [RQKEY_ROOT]})
}

function refreshBlockState(queryClient: QueryClient, convo: Convo, dids: string[]) {
  for (const did of dids) void queryClient.invalidateQueries({queryKey: profileKey(did)})
  void queryClient.invalidateQueries({queryKey: [RQKEY_ROOT]})
  void convo.refreshConvo()
}

function Provided({convo, events, children}: PropsWithChildren<Held>) {
  const state = useSyncExternalStore(convo.subscribe, convo.getSnapshot, convo.getSnapshot)
  const isFocused = useIsFocused()
  const isInFront = useAppState() === 'active' && isFocused
  const [isServing, setIsServing] = useState(false)
  if (state.isFetchingHistory && !isServing) setIsServing(true)

  const queryClient = useQueryClient()
  const view = state.convo
  useEffect(() => {
    if (view) precacheConvoQuery(queryClient, view)
  }, [queryClient, view])
  useFollowing({convo, events, isServing, isInFront})
  useRefreshed(convo, isFocused)
  useReading(state, isInFront)

  return <NetworkConvoContext value={state}>{children}</NetworkConvoContext>
}

interface Following extends Held {
  isServing: boolean
  isInFront: boolean
}

function useFollowing({convo, events, isServing, isInFront}: Following) {
  useEffect(() => {
    if (!isServing) return
    const release = events.requestPollInterval(ACTIVE_POLL_INTERVAL)
    return release
  }, [events, isServing])

  useEffect(() => {
    if (!isServing) return
    if (!isInFront) {
      convo.background()
      events.background()
      const rest = setTimeout(() => {
        convo.suspend()
        events.suspend()
      }, INACTIVE_TIMEOUT)
      return () => clearTimeout(rest)
    }
    convo.resume()
    events.resume()
    // Whoever looks at a conversation waits for no more than a moment once the log can be reached again.
    const pauses = createBackoff(1000, LONGEST_PAUSE)
    const stop = events.on(({type}) => {
      if (type === 'error') pauses.run(events.resume)
      if (type === 'connect') pauses.reset()
    }, {})
    return () => {
      stop()
      pauses.stop()
    }
  }, [convo, events, isServing, isInFront])
}

/** Who comes back may have muted or blocked somebody meanwhile. */
function useRefreshed(convo: Convo, isFocused: boolean) {
  const [wasLeft, setWasLeft] = useState(false)
  if (!isFocused && !wasLeft) setWasLeft(true)
  useEffect(() => {
    if (isFocused && wasLeft) void convo.refreshConvo()
  }, [convo, isFocused, wasLeft])
}

/**
 * What comes while the user looks is read at once, also when it came by the own chat; under what lies over the
 * page, once that has gone.
 */
function useReading(state: NetworkConvoState, isInFront: boolean) {
  const markRead = useMarkConvoRead()
  const {mirvakConversations} = useMirvakConvoMapping()
  const {convo, items, sender} = state
  const key = convo && memberKey(convo.members)
  const twin = mirvakConversations.find(
    ({type, members}) => type !== 'group' && memberKey(members) === key,
  )
  const newest = items.findLast(
    item => item.type === 'message' && item.message.sender.did !== sender?.did,
  )?.key
  // Where the own chat serves, its messages can stand there before the network has answered.
  const isReady = isConvoActive(state) || (!!convo && !!twin)
  const read = useEffectEvent(() => {
    if (convo) void markRead(convo.id)
  })
  const isInSight = useIsInSight()
  const isUnread = useRef(false)
  useEffect(() => {
    isUnread.current = isReady && isInFront
  }, [isReady, isInFront, newest, twin?.lastMessage?.id])
  useEffect(() => {
    if (!isInSight || !isUnread.current) return
    isUnread.current = false
    read()
  })
}

/** Lends the pages of a conversation a state of another make: a group is on the own chat alone. */
export const NetworkConvoStateProvider = ({
  state,
  children,
}: PropsWithChildren<{state: NetworkConvoState | undefined}>) => (
  <NetworkConvoContext value={state}>{children}</NetworkConvoContext>
)

/** Nothing outside a conversation, and in one that the network's chat doesn't know. */
export const useNetworkConvoOptional = () => useContext(NetworkConvoContext)

export function useNetworkConvo(): NetworkConvoState {
  const state = useNetworkConvoOptional()
  if (!state) throw new Error('useNetworkConvo must be used within a NetworkConvoProvider')
  return state
}
