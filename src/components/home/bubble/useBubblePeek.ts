import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {Easing, withDelay, withSequence, withTiming} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {
  type ChatPeek,
  hasPeeked,
  markPeeked,
  peekOpen,
  peekWide,
  useWaitingChats,
} from '@/state/home/waiting-chats'

/** What the open bubble has before its texts, and after them. */
export const PEEK_LEAD = 52
export const PEEK_TAIL = 18
const DELAY_MS = 900
const HOLD_MS = 2800
const MOVE = {duration: 360, easing: Easing.out(Easing.cubic)}
const ABORT = {duration: 180}

interface Options {
  /** The bubble may open now. */
  ready: boolean
  maxWide: number
}

/** Once a run, the chat bubble opens for a moment and shows who waits for an answer. */
export function useBubblePeek({ready, maxWide}: Options) {
  const {total, isMore, newest} = useWaitingChats()
  const [peek, setPeek] = useState<ChatPeek | null>(null)
  const [measured, setMeasured] = useState(0)
  const wordsW = Math.max(0, Math.min(measured, maxWide - PEEK_LEAD - PEEK_TAIL))

  const begin = useEffectEvent(() => {
    if (hasPeeked() || !newest) return
    markPeeked()
    setPeek(newest)
  })
  const newestId = newest?.convoId
  useEffect(() => {
    if (!ready || !newestId || hasPeeked()) return
    const timer = setTimeout(begin, DELAY_MS)
    return () => clearTimeout(timer)
  }, [ready, newestId])

  const isAborted = useRef(false)
  const end = useEffectEvent(() => {
    isAborted.current = false
    setPeek(null)
    setMeasured(0)
  })
  const isMeasured = measured > 0
  const open = useEffectEvent(() => {
    const over = () => end()
    peekWide.set(PEEK_LEAD + wordsW + PEEK_TAIL)
    const closed = (finished?: boolean) => {
      'worklet'
      if (finished) scheduleOnRN(over)
    }
    peekOpen.set(withSequence(withTiming(1, MOVE), withDelay(HOLD_MS, withTiming(0, MOVE, closed))))
  })
  const abort = useEffectEvent(() => {
    const over = () => end()
    peekOpen.set(
      withTiming(0, ABORT, finished => {
        'worklet'
        if (finished) scheduleOnRN(over)
      }),
    )
  })
  useEffect(() => {
    if (!peek || !isMeasured) return
    // Once it has begun to close it does not open again, even if the header is free at once.
    if (!ready) isAborted.current = true
    if (isAborted.current) abort()
    else open()
  }, [peek, isMeasured, ready])
  // Whoever leaves the header must not leave it half open.
  useEffect(() => () => peekOpen.set(0), [])

  const onMeasured = (width: number) => setMeasured(now => now || width)
  return {peek, total, isMore, wordsW, onMeasured}
}
