import {type RefObject, useEffect, useRef} from 'react'
import {type SharedValue, useSharedValue, withTiming} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useStable} from '@/base/useStable'
import type {ListRef} from '@/components/List/List'
import type {ListScrollHandlers} from '@/components/List/ScrollProvider'
import {segmentAt, type TimedSegment} from '@/lib/library/segments'
import {useA11y} from '@/state/device/a11y'
import {useAudioPosition} from '@/state/player/AudioPlayerProvider'
import {chromeAfter} from './hide-chrome'

/** Where the sentence that is heard stands in the view, and the first one at the beginning. */
export const READING_LINE = 140
/** So long after a finger has moved it, the text leaves the voice alone. */
const FREE_MS = 4000
const HIDE_MS = 220
const GLIDE_MS = 450
const STEP_MS = 60

interface Options {
  list: RefObject<ListRef<TimedSegment> | null>
  segments: readonly TimedSegment[]
  /** 0 while the chrome over the text is there, 1 when it is away. */
  chrome: SharedValue<number>
}

/** Keeps the text with the voice, until a finger wants to look around. */
export function useFollowing({list, segments, chrome}: Options) {
  const {reduceMotionEnabled} = useA11y()
  const isFree = useSharedValue(false)
  const movedAt = useSharedValue(0)
  const lastY = useSharedValue(0)
  const isAway = useSharedValue(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])

  const current = useAudioPosition(({positionMs}) => segmentAt(segments, positionMs / 1000))
  const isDrawn = useRef(false)
  const turn = useRef(0)
  /** Rows that were never drawn are only guessed at: the way there is gone in some steps. */
  const goTo = async (index: number, animated: boolean) => {
    const mine = ++turn.current
    let stoodAt = Number.NaN
    do {
      const view = list.current
      const row = view?.getLayout(index)
      if (!view || !row) return
      const offset = view.getAbsoluteLastScrollOffset()
      const way = row.y + view.getFirstItemOffset() - READING_LINE - offset
      if (Math.abs(way) < 1 || offset === stoodAt) return
      stoodAt = offset
      const glides = animated && Math.abs(way) < view.getWindowSize().height
      if (glides) view.scrollToOffset({offset: offset + way, animated, skipFirstItemOffset: true})
      else await view.scrollToIndex({index, viewOffset: -READING_LINE, animated: false})
      await new Promise(done => setTimeout(done, glides ? GLIDE_MS : STEP_MS))
    } while (mine === turn.current && !isFree.get())
  }
  const follow = useStable((isAtOnce?: boolean) => {
    if (isDrawn.current) void goTo(Math.max(0, current), !isAtOnce && !reduceMotionEnabled)
  })
  useEffect(() => {
    if (current < 0) return
    // Its rows have their new heights by then.
    const frame = requestAnimationFrame(() => isFree.get() || follow())
    return () => cancelAnimationFrame(frame)
  }, [current, follow])
  const onLoad = () => {
    isDrawn.current = true
    follow(true)
  }

  const showChrome = () => {
    isAway.set(false)
    chrome.set(withTiming(0, {duration: HIDE_MS}))
  }
  const comeBack = () => {
    clearTimeout(timer.current)
    // It is so in a moment, and not yet for who asks at once.
    isFree.set(false)
    if (isAway.get()) showChrome()
    follow()
  }
  const wait = (ms: number) => {
    clearTimeout(timer.current)
    timer.current = setTimeout(() => {
      const left = movedAt.get() + FREE_MS - Date.now()
      if (left > 0) wait(left)
      else comeBack()
    }, ms)
  }
  const letGo = useStable(() => wait(FREE_MS))

  const onBodyDrag: ListScrollHandlers['onBeginDrag'] = ({contentOffset}) => {
    'worklet'
    isFree.set(true)
    movedAt.set(Date.now())
    lastY.set(contentOffset.y)
    scheduleOnRN(letGo)
  }
  const onBodyScroll: ListScrollHandlers['onScroll'] = ({contentOffset}) => {
    'worklet'
    if (!isFree.get()) return
    const {y} = contentOffset
    movedAt.set(Date.now())
    const goes = chromeAfter(lastY.get(), y, isAway.get())
    lastY.set(y)
    if (goes === isAway.get()) return
    isAway.set(goes)
    chrome.set(withTiming(goes ? 1 : 0, {duration: HIDE_MS}))
  }
  return {onBodyDrag, onBodyScroll, onLoad, comeBack}
}
