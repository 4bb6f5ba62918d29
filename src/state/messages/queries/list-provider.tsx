import {useQueryClient} from '@tanstack/react-query'
import {
  createContext,
  type PropsWithChildren,
  useContext,
  useEffect,
  useEffectEvent,
  useState,
} from 'react'
import type {ConvoView} from '@/atproto/lexicon/chat'
import {useCurrentConvoId} from '@/state/messages/current-convo'
import {useMaybeMessagesEventBus} from '@/state/messages/events/provider'
import {useLeftConvos} from './left'
import {RQKEY_ROOT, useListConvosQuery} from './list'

interface Lists {
  accepted: ConvoView[]
  request: ConvoView[]
}

const NONE: Lists = {accepted: [], request: []}
const ListConvosContext = createContext(NONE)
ListConvosContext.displayName = 'ListConvosContext'

/** Conversations with something unread, where a bus follows the network's chat; else there are none. */
export function ListConvosProvider({children}: PropsWithChildren) {
  const bus = useMaybeMessagesEventBus()
  const [lists, setLists] = useState(NONE)
  return (
    <ListConvosContext value={bus ? lists : NONE}>
      {bus && <Inner onChange={setLists} />}
      {children}
    </ListConvosContext>
  )
}

export const useListConvos = () => useContext(ListConvosContext)

const REFRESH_MS = 500

/** Stands beside what it feeds: whoever signs in keeps the page that is open. */
function Inner({onChange}: {onChange: (lists: Lists) => void}) {
  const bus = useMaybeMessagesEventBus()
  const queryClient = useQueryClient()
  const {currentConvoId} = useCurrentConvoId()
  const left = useLeftConvos()
  const {data} = useListConvosQuery({readState: 'unread'})
  useEffect(() => {
    const convos = data?.pages.flatMap(page => page.convos) ?? []
    const shown = convos.filter(({id}) => !left.includes(id))
    const withStatus = (wanted: string) => shown.filter(({status}) => status === wanted)
    onChange({accepted: withStatus('accepted'), request: withStatus('request')})
  }, [data, left, onChange])

  const refetchAndInvalidate = useEffectEvent(() => {
    void queryClient.invalidateQueries({queryKey: [RQKEY_ROOT]})
  })
  useEffect(() => {
    const refresh = atMostEvery(REFRESH_MS, () => refetchAndInvalidate())
    const stop = bus?.on(({type}) => type === 'logs' && refresh.call(), {})
    return () => {
      stop?.()
      refresh.stop()
    }
  }, [bus, currentConvoId])
  return null
}

/** At once, and once more at the end of the pause when it was asked for within it. */
function atMostEvery(pause: number, run: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let isAsked = false
  const call = () => {
    isAsked = !!timer
    if (timer) return
    run()
    timer = setTimeout(() => {
      timer = undefined
      if (isAsked) call()
    }, pause)
  }
  return {call, stop: () => clearTimeout(timer)}
}
