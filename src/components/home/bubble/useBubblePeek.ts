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
import {useWhileInFront} from '@/state/shell/navigation/in-front'

/** What the open bubble has before its texts, and after them. */
export const PEEK_LEAD = 52
export const PEEK_TAIL = 18
const DELAY_MS = 900
const HOLD_MS = 2800
const MOVE = {duration: 360, easing: Easing.out(Easing.cubic)}
const ABORT = {duration: 180}

interface Options {
  /** Nothing else is going on in the header. */
  isFree: boolean
  maxWide: number
}

/** Once a run, the chat bubble opens for a moment and shows who waits for an answer. */
export function useBubblePeek({isFree, maxWide}: Options) {
  const {total, isMore, newest} = useWaitingChats()
  const [peek, setPeek] = useState<ChatPeek | null>(null)
  const isMeasured = useRef(false)

  const begin = useEffectEvent(() => {
    if (hasPeeked() || !newest) return
    markPeeked()
    setPeek(newest)
  })
  useWhileInFront(() => {
    const timer = setTimeout(() => begin(), DELAY_MS)
    return () => clearTimeout(timer)
  }, isFree && !!newest)

  const isReady = useRef(false)
  const isAborted = useRef(false)
  const end = () => {
    isAborted.current = false
    isMeasured.current = false
    setPeek(null)
  }
  const open = () => {
    const closed = (finished?: boolean) => {
      'worklet'
      if (finished) scheduleOnRN(end)
    }
    peekOpen.set(withSequence(withTiming(1, MOVE), withDelay(HOLD_MS, withTiming(0, MOVE, closed))))
  }
  const abort = () => {
    peekOpen.set(
      withTiming(0, ABORT, finished => {
        'worklet'
        if (finished) scheduleOnRN(end)
      }),
    )
  }
  const move = () => {
    // Once it has begun to close it does not open again, even if the header is free at once.
    if (!isReady.current) isAborted.current = true
    if (isAborted.current) abort()
    else open()
  }
  const follow = (ready: boolean) => {
    isReady.current = ready
    if (isMeasured.current) move()
  }
  useWhileInFront(() => {
    follow(true)
    return () => follow(false)
  }, isFree)
  // Whoever leaves the header must not leave it half open.
  useEffect(() => () => peekOpen.set(0), [])

  // It opens from here: nothing is drawn anew for its width.
  const onMeasured = (width: number) => {
    if (isMeasured.current || !width) return
    isMeasured.current = true
    peekWide.set(Math.min(maxWide, PEEK_LEAD + width + PEEK_TAIL))
    move()
  }
  return {peek, total, isMore, onMeasured}
}
