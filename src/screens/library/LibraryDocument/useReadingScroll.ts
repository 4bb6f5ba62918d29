import {useEffect, useRef} from 'react'
import {type SharedValue, useSharedValue} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useStable} from '@/base/useStable'
import type {ListScrollHandlers} from '@/components/List/ScrollProvider'
import {REPORT_INTERVAL} from '@/state/library/reporter'
import {useSlidingHeader} from '@/state/shell/main-scroll/handlers'
import {HEAD_HEIGHT} from './metrics'

/** A frame more than what counts as too early. */
const TELL_EVERY = REPORT_INTERVAL + 17

interface Options {
  /** 0 while the head is there, 1 when it has left the text its place. */
  headAway: SharedValue<number>
  /** Told now and then while the text moves, and when it rests. */
  onRead: () => void
  onFinger: () => void
}

/** What scrolling does in the reader, on the UI thread. */
export function useReadingScroll({headAway, onRead, onFinger}: Options) {
  const head = useSlidingHeader(headAway, useSharedValue(HEAD_HEIGHT))
  const toldAt = useSharedValue(0)
  const read = useStable(onRead)
  const takeOver = useStable(onFinger)
  // What comes too early after the last report is dropped: the one that tells where it rests must not be.
  const resting = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(resting.current), [])
  const rest = useStable(() => {
    clearTimeout(resting.current)
    resting.current = setTimeout(onRead, REPORT_INTERVAL)
  })
  const handlers: ListScrollHandlers = {
    onBeginDrag(event) {
      'worklet'
      head.onBeginDrag(event)
      scheduleOnRN(takeOver)
    },
    onScroll(event) {
      'worklet'
      head.onScroll(event)
      const now = Date.now()
      if (Math.abs(now - toldAt.get()) < TELL_EVERY) return
      toldAt.set(now)
      scheduleOnRN(read)
    },
    onEndDrag(event) {
      'worklet'
      head.onEndDrag(event)
      if (!event.velocity?.y) scheduleOnRN(rest)
    },
    onMomentumEnd(event) {
      'worklet'
      head.onMomentumEnd(event)
      scheduleOnRN(rest)
    },
  }
  return handlers
}
