import {useRef, useState} from 'react'
import {type AnimatedRef, useSharedValue} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import type {Store} from '@/base/store'
import type {ListRef} from '@/components/List/List'
import type {ListScrollHandlers} from '@/components/List/ScrollProvider'
import {followGrowth, isAtBottom, isFarFromEnd, isPillDone} from './follow'
import {END, useAboveKeyboard} from './useAboveKeyboard'
import {useAskOlder} from './useAskOlder'
import {useReveal} from './useReveal'

/** Older messages are asked for when so many screens are left above. */
const SCREENS_LEFT = 2

interface Options {
  list: AnimatedRef<never>
  count: number
  /** The last message's key. */
  newest: string | undefined
  isFetchingHistory: boolean
  /** What stands in the first messages is there: none will grow any more. */
  isComplete: boolean
  hasScrolled: Store<boolean>
  onNearTop: () => void
}

/** Keeps a conversation at its newest message while one is there, and leaves it alone while one isn't. */
export function useFollowing({
  list,
  count,
  newest,
  isFetchingHistory,
  isComplete,
  hasScrolled,
  onNearTop,
}: Options) {
  const [showScrollToBottom, setShowScrollToBottom] = useState(false)
  const [hasPill, setPill] = useState(false)
  const layoutHeight = useSharedValue(0)
  const atBottom = useSharedValue(true)
  const lastOffset = useSharedValue(0)
  const isNearTop = useSharedValue(false)
  const showScrollToBottomSV = useSharedValue(false)
  const pillFrom = useSharedValue(-1)
  const {isCovering, onFooterHeight} = useAboveKeyboard(list, atBottom)
  const seen = useRef({height: 0, count: 0, newest, isSending: false, stopsShort: false})
  const films = useRef(0)
  const [onWatch] = useState(() => () => {
    films.current++
    return () => void films.current--
  })
  const room = useRef(0)
  const {reveal, isRevealed} = useReveal({
    hasRows: count > 0,
    isComplete,
    isDrawn: () => isInPlace(listOf(list), seen.current.height, layoutHeight.get()),
  })

  const hidePill = () => setPill(false)
  const {askOlder, noteGrown} = useAskOlder({
    count,
    isFetchingHistory,
    onNearTop,
    isNear: () => isNearTop.get() || seen.current.height <= (SCREENS_LEFT + 1) * layoutHeight.get(),
  })
  const onScroll: ListScrollHandlers['onScroll'] = event => {
    'worklet'
    const scrolled = {
      offset: event.contentOffset.y,
      contentHeight: event.contentSize.height,
      layoutHeight: event.layoutMeasurement.height,
    }
    layoutHeight.set(scrolled.layoutHeight)
    // Only who goes up leaves the end: what has just grown below is still to be followed.
    if (isAtBottom(scrolled)) atBottom.set(true)
    else if (scrolled.offset < lastOffset.get()) atBottom.set(false)
    lastOffset.set(scrolled.offset)
    const isNear = scrolled.offset <= SCREENS_LEFT * scrolled.layoutHeight
    if (isNear !== isNearTop.get()) {
      isNearTop.set(isNear)
      if (isNear) scheduleOnRN(askOlder, true)
    }
    const isFar = isFarFromEnd(scrolled)
    if (isFar !== showScrollToBottomSV.get()) {
      showScrollToBottomSV.set(isFar)
      scheduleOnRN(setShowScrollToBottom, isFar)
    }
    if (pillFrom.get() >= 0 && isPillDone(scrolled, pillFrom.get())) {
      pillFrom.set(-1)
      scheduleOnRN(hidePill)
    }
  }

  const onEndDrag: ListScrollHandlers['onEndDrag'] = () => {
    'worklet'
    if (isNearTop.get()) scheduleOnRN(askOlder, true)
  }

  const onContentSizeChange = (_width: number, height: number) => {
    const before = seen.current
    const visible = layoutHeight.get()
    const isWatching = films.current > 0 && isRevealed()
    if (count !== before.count) noteGrown()
    const follow = followGrowth({
      height,
      heightBefore: before.height,
      count,
      countBefore: before.count,
      layoutHeight: visible,
      isAtBottom: !isWatching && (atBottom.get() || !isRevealed()),
      isSending: before.isSending,
      stopsShort: before.stopsShort,
      hasScrolled: hasScrolled.get(),
      isRevealed: isRevealed(),
    })
    if (follow) {
      const {offset, animated, showsPill} = follow
      listOf(list)?.scrollToOffset({offset, animated})
      before.isSending = false
      if (showsPill) {
        atBottom.set(false)
        pillFrom.set(offset)
        setPill(true)
      }
      if (!hasScrolled.get() && !isFetchingHistory && count) setTimeout(hasScrolled.set, 100, true)
    } else if (isWatching && atBottom.get() && count > before.count && newest !== before.newest) {
      atBottom.set(false)
      pillFrom.set(lastOffset.get())
      setPill(true)
    }
    Object.assign(before, {height, count, newest, stopsShort: false})
  }

  return {
    onScroll,
    onEndDrag,
    onContentSizeChange,
    showScrollToBottom,
    hasPill,
    reveal,
    onLayoutHeight(height: number) {
      // A scroll may have told of the new height before.
      const isLower = height < room.current
      room.current = height
      layoutHeight.set(height)
      // The room is smaller only now: what the keyboard's own steps have asked for came too early.
      const stays = atBottom.get() || isCovering()
      if (isLower && stays) listOf(list)?.scrollToOffset({offset: END, animated: false})
    },
    onFooterHeight,
    /** A film of the list plays, until the answer is called: it stays in its place, whatever comes below. */
    onWatch,
    /** The user sends something: the list goes to its end, wherever it is. */
    expectOwn() {
      seen.current.isSending = true
    },
    /** What was missed comes now, and may be more than fits on the screen. */
    expectMany() {
      seen.current.stopsShort = true
    },
    scrollToEnd() {
      setPill(false)
      void listOf(list)?.scrollToEnd({animated: true})
    },
  }
}

/** The list knows that it stands at its end, and has drawn all that is in sight there. */
function isInPlace(list: ListRef | null, contentHeight: number, layoutHeight: number) {
  if (!list?.getLayout(0) || !contentHeight) return false
  const {startIndex, endIndex} = list.computeVisibleIndices()
  for (let index = startIndex; index <= endIndex; index++) {
    if (!list.getLayout(index)?.isHeightMeasured) return false
  }
  return isAtBottom({offset: list.getAbsoluteLastScrollOffset(), contentHeight, layoutHeight})
}

export const listOf = (list: AnimatedRef<never>) => list.current as ListRef | null
