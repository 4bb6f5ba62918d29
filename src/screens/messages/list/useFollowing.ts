import {useEffect, useRef, useState} from 'react'
import {type AnimatedRef, scrollTo, useSharedValue, withTiming} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useStable} from '@/base/useStable'
import type {ListRef} from '@/components/List/List'
import type {ListScrollHandlers} from '@/components/List/ScrollProvider'
import {useKeyboardHandler} from '@/platform/keyboard/views'
import {followGrowth, isAtBottom, isFarFromEnd, isPillDone} from './follow'

/** Past the end of any list. */
const END = 10_000_000
const REVEAL = {duration: 120}
const LATEST_REVEAL = 500
const SETTLED_AFTER = 300
/** Older messages are asked for when so many screens are left above. */
const SCREENS_LEFT = 2

interface Options {
  list: AnimatedRef<never>
  count: number
  isFetchingHistory: boolean
  /** What stands in the first messages is there: none will grow any more. */
  isComplete: boolean
  hasScrolled: boolean
  setHasScrolled: (hasScrolled: boolean) => void
  onNearTop: () => void
}

/** Keeps a conversation at its newest message while one is there, and leaves it alone while one isn't. */
export function useFollowing({
  list,
  count,
  isFetchingHistory,
  isComplete,
  hasScrolled,
  setHasScrolled,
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
  const keyboardHeight = useSharedValue(0)
  const keyboardIsOpening = useSharedValue(false)
  const footerHeight = useSharedValue(0)
  const reveal = useSharedValue(0)
  const seen = useRef({height: 0, count: 0, isSending: false, stopsShort: false, isRevealed: false})
  const room = useRef(0)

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

  const jump = () => {
    'worklet'
    if (keyboardHeight.get() > footerHeight.get()) scrollTo(list, 0, END, false)
  }
  useKeyboardHandler(
    {
      onStart: ({height, duration}) => {
        'worklet'
        keyboardIsOpening.set(height > 0)
        if (duration === 0) keyboardHeight.set(height)
      },
      onMove: ({height}) => {
        'worklet'
        keyboardHeight.set(height)
        // Who reads further up and puts the keyboard away stays there.
        if (keyboardIsOpening.get() || atBottom.get()) jump()
      },
      onInteractive: ({height}) => {
        'worklet'
        keyboardHeight.set(height)
      },
      onEnd: ({height}) => {
        'worklet'
        keyboardHeight.set(height)
        if (keyboardIsOpening.get() || atBottom.get()) jump()
        keyboardIsOpening.set(false)
      },
    },
    [],
  )

  const show = (isLate = false) => {
    if (seen.current.isRevealed || !(isComplete || isLate)) return
    seen.current.isRevealed = true
    reveal.set(withTiming(1, REVEAL))
  }

  const onContentSizeChange = (_width: number, height: number) => {
    const before = seen.current
    const visible = layoutHeight.get()
    if (count && height <= visible) show()
    if (count !== before.count) noteGrown()
    const follow = followGrowth({
      height,
      heightBefore: before.height,
      count,
      countBefore: before.count,
      layoutHeight: visible,
      isAtBottom: atBottom.get() || !before.isRevealed,
      isSending: before.isSending,
      stopsShort: before.stopsShort,
      hasScrolled,
      isRevealed: before.isRevealed,
    })
    if (follow) {
      const {offset, animated, showsPill} = follow
      listOf(list)?.scrollToOffset({offset, animated})
      before.isSending = false
      if (showsPill) {
        atBottom.set(false)
        pillFrom.set(offset)
        setPill(true)
      } else if (count && !before.isRevealed) {
        afterTwoFrames(show)
      }
      if (!hasScrolled && !isFetchingHistory && count) setTimeout(setHasScrolled, 100, true)
    }
    Object.assign(before, {height, count, stopsShort: false})
  }

  // Whatever comes in between, nobody looks at an empty page for long.
  const hasRows = count > 0
  useEffect(() => {
    if (!hasRows) return
    const late = setTimeout(show, LATEST_REVEAL, true)
    return () => clearTimeout(late)
  }, [hasRows])
  useEffect(() => {
    if (isComplete && seen.current.height) afterTwoFrames(show)
  }, [isComplete])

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
      const stays = atBottom.get() || keyboardHeight.get() > footerHeight.get()
      if (isLower && stays) listOf(list)?.scrollToOffset({offset: END, animated: false})
    },
    onFooterHeight: (height: number) => footerHeight.set(height),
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

interface Older extends Pick<Options, 'count' | 'isFetchingHistory' | 'onNearTop'> {
  isNear: () => boolean
}

/** Apart, as the compiler keeps nothing of a view with functions that call each other. */
function useAskOlder({count, isFetchingHistory, onNearTop, isNear}: Older) {
  const asked = useRef({count: 0, grownAt: 0})
  /** For the next page, once for each; again only when a finger asks for it. */
  const askOlder = useStable((isAgain: boolean) => {
    const {count: before, grownAt} = asked.current
    if (!count || isFetchingHistory || (!isAgain && before === count)) return
    // The list still finds its place after the last page: another one would move it.
    const rest = grownAt + SETTLED_AFTER - Date.now()
    if (rest > 0) return void setTimeout(askIfNear, rest)
    asked.current.count = count
    onNearTop()
  })
  const askIfNear = useStable(() => {
    if (isNear()) askOlder(false)
  })
  const noteGrown = useStable(() => {
    asked.current.grownAt = Date.now()
    // A page can be too short to lead away from the top.
    setTimeout(askIfNear, SETTLED_AFTER)
  })
  return {askOlder, noteGrown}
}

const afterTwoFrames = (run: () => void) =>
  requestAnimationFrame(() => requestAnimationFrame(() => run()))

export const listOf = (list: AnimatedRef<never>) => list.current as ListRef | null
