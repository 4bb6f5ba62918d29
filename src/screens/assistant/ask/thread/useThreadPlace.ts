import {useEffect, useRef, useState} from 'react'
import type {HostInstance} from 'react-native'
import {useSharedValue} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useStable} from '@/base/useStable'
import type {ListRef} from '@/components/List/List'
import type {ListScrollHandlers} from '@/components/List/ScrollProvider'
import {isFarFromEnd} from '@/screens/messages/list/follow'

/** What is brought into sight keeps so much distance from the edge, where the conversation fades out. */
const MARGIN = 24
/** After an answer its cards still find their heights. */
const SETTLED_AFTER = 400

interface Said {
  role: string
}

export type ThreadPlace<Entry extends Said> = ReturnType<typeof useThreadPlace<Entry>>

/**
 * Where the conversation stands. A new answer pushes it up until its question has reached the top: from
 * there on one reads at one's own pace. A finger on it ends that.
 */
export function useThreadPlace<Entry extends Said>(
  rows: readonly Entry[],
  isAnswering: boolean,
  keyOf: (entry: Entry) => string,
) {
  const list = useRef<ListRef<Entry>>(null)
  const frame = useRef<HostInstance>(null)
  const [isFar, setFar] = useState(false)
  const isFarNow = useSharedValue(false)
  // One that was kept opens at its end.
  const at = useRef({follows: true, question: -1, content: 0, frame: 0})
  /** The place to which the list could not scroll yet: what opened there makes it longer in a moment. */
  const beyond = useRef<number>(undefined)
  const asked = rows.findLastIndex(({role}) => role === 'user')
  const question = rows[asked]
  const askedKey = question && keyOf(question)
  const [openedWith] = useState(isAnswering ? undefined : askedKey)

  const go = useStable((animated: boolean) => {
    const {follows, content, frame} = at.current
    const end = content - frame
    if (!follows || end <= 0) return
    const place =
      askedKey === openedWith && !isAnswering ? undefined : list.current?.getLayout(asked)
    list.current?.scrollToOffset({offset: Math.min(end, place?.y ?? end), animated})
  })
  useEffect(() => {
    if (isAnswering || askedKey !== openedWith) {
      at.current.follows = true
      go(true)
    }
  }, [askedKey, isAnswering, openedWith, go])
  useEffect(() => {
    if (isAnswering) return
    const timer = setTimeout(() => {
      at.current.follows = false
    }, SETTLED_AFTER)
    return () => clearTimeout(timer)
  }, [isAnswering, askedKey])

  const letGo = () => {
    at.current.follows = false
    beyond.current = undefined
  }
  const onBeginDrag: ListScrollHandlers['onBeginDrag'] = () => {
    'worklet'
    scheduleOnRN(letGo)
  }
  const onScroll: ListScrollHandlers['onScroll'] = event => {
    'worklet'
    // More than a screen of it lies below.
    const isNowFar = isFarFromEnd({
      offset: event.contentOffset.y,
      contentHeight: event.contentSize.height,
      layoutHeight: event.layoutMeasurement.height,
    })
    if (isNowFar === isFarNow.get()) return
    isFarNow.set(isNowFar)
    scheduleOnRN(setFar, isNowFar)
  }
  return {
    list,
    frame,
    isFar,
    onBeginDrag,
    onScroll,
    onContentSizeChange(_width: number, height: number) {
      const isFirst = !at.current.content
      at.current.content = height
      go(!isFirst)
      const {current: offsetOfOpened} = beyond
      beyond.current = undefined
      if (offsetOfOpened !== undefined) {
        list.current?.scrollToOffset({offset: offsetOfOpened, animated: true})
      }
      if (!at.current.frame) return
      // The end comes nearer, or goes away, without a scroll.
      const offset = list.current?.getAbsoluteLastScrollOffset() ?? 0
      const isNowFar = isFarFromEnd({
        offset,
        contentHeight: height,
        layoutHeight: at.current.frame,
      })
      isFarNow.set(isNowFar)
      setFar(isNowFar)
    },
    onFrame(height: number) {
      const isLower = height < at.current.frame
      at.current.frame = height
      const {content} = at.current
      // A keyboard comes up: whoever is at the end stays there.
      const offset = list.current?.getAbsoluteLastScrollOffset() ?? 0
      if (isLower && !isFar) {
        const end = Math.max(offset, content - height)
        list.current?.scrollToOffset({offset: end, animated: true})
      } else go(false)
    },
    toEnd: () => list.current?.scrollToEnd({animated: true}),
    /** For a frame in which it could not move before. */
    toQuestion() {
      at.current.follows = true
      go(true)
    },
    /** Something opened on a card. */
    reveal(y: number, height: number) {
      frame.current?.measureInWindow((_x, top, _width, room) => {
        const isAbove = y < top
        const hidden = y + height + MARGIN - (top + room)
        if (hidden <= 0 && !isAbove) return
        const offset = list.current?.getAbsoluteLastScrollOffset() ?? 0
        const by = Math.min(hidden, y - top - MARGIN)
        if (by <= 0 && !isAbove) return
        const {content, frame: seen} = at.current
        if (offset + by > content - seen) beyond.current = offset + by
        list.current?.scrollToOffset({offset: offset + by, animated: true})
      })
    },
  }
}
