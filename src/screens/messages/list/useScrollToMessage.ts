import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef, useState} from 'react'
import type {AnimatedRef} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {twoFrames} from '@/base/after-frame'
import {createLatest} from '@/base/latest'
import {useStable} from '@/base/useStable'
import type {ListRef} from '@/components/List/List'
import * as Toast from '@/components/Toast'
import type {ConvoItem} from '@/lib/messages/items'
import type {ChatActions} from './chat-actions'
import {listOf} from './useFollowing'

/** As far back as somebody is led: some ten thousand messages. */
const MOST_PAGES = 200
const LONG_MS = 1000
/** A slow phone needs so long to show a page that is there. */
const DRAWN_MS = 1000
const MOST_ATTEMPTS = 5
const SETTLED_AFTER_MS = 150
const GLOW_MS = 1500

const indexOf = (items: ConvoItem[], id: string) =>
  items.findIndex(item => item.type !== 'error' && item.message.id === id)

const FROM_TOP = 0.4

/** Below the last rows lies room for the field. The list leaves it out when it leads to a row. */
function isNearEnd(list: ListRef | null, index: number) {
  const top = list?.getLayout(index)?.y
  if (!list || top === undefined) return false
  const below = list.getChildContainerDimensions().height - top
  return below < (1 - FROM_TOP) * list.getWindowSize().height
}

/** Leads to a message, however far back it is, and lets its ground glow for a moment. */
export function useScrollToMessage(list: AnimatedRef<never>, chatActions: ChatActions) {
  const {t} = useLingui()
  const [highlighted, setHighlighted] = useState<string>()
  const latest = useRef(chatActions)
  useEffect(() => {
    latest.current = chatActions
  })
  useEffect(() => {
    if (!highlighted) return
    const end = setTimeout(setHighlighted, GLOW_MS, undefined)
    return () => clearTimeout(end)
  }, [highlighted])
  const [wish] = useState(createLatest)
  const {cancel} = wish
  useEffect(() => cancel, [cancel])

  /** A page that comes in meanwhile can carry it off again: the list then keeps to its end. */
  const bringInSight = async (id: string) => {
    for (let attempt = 0; attempt < MOST_ATTEMPTS; attempt++) {
      const index = indexOf(latest.current.items, id)
      const animated = !attempt
      await listOf(list)?.scrollToIndex({index, animated, viewPosition: FROM_TOP})
      if (isNearEnd(listOf(list), index)) await listOf(list)?.scrollToEnd({animated})
      await new Promise(done => setTimeout(done, SETTLED_AFTER_MS))
      const {startIndex = index, endIndex = index} = listOf(list)?.computeVisibleIndices() ?? {}
      if (index >= startIndex && index <= endIndex) return
    }
  }
  /** Reads on until the message is there. Gives why it isn't, for whoever still waits. */
  const readBackTo = async (id: string, isWanted: () => boolean) => {
    for (let page = 0; page < MOST_PAGES; page++) {
      const {items, historyFrom, fetchMessageHistory} = latest.current
      if (indexOf(items, id) >= 0) return
      if (historyFrom === null) return t`This message can’t be found any more.`
      await fetchMessageHistory?.()
      const isOld = () => latest.current.historyFrom === historyFrom
      const drawnBy = Date.now() + DRAWN_MS
      // The list may have asked for a page by itself just before: that one is worth waiting for, too.
      const mayCome = () => latest.current.isFetchingHistory || (isOld() && Date.now() < drawnBy)
      do await twoFrames()
      while (isWanted() && mayCome())
      if (!isWanted()) return
      if (isOld()) {
        return t`We can’t reach the network. Check your connection and try again.`
      }
    }
    return t`This message lies too far back to be shown here.`
  }
  const scrollToMessage = useStable(async (id: string) => {
    const isWanted = wish.start()
    const timer = setTimeout(() => {
      if (isWanted()) Toast.show(t`Looking for the message…`)
    }, LONG_MS)
    const words = await readBackTo(id, isWanted)
    clearTimeout(timer)
    if (!isWanted()) return
    if (words) return Toast.show(words)
    await bringInSight(id)
    if (isWanted()) setHighlighted(latest.current.items[indexOf(latest.current.items, id)]?.key)
  })
  /** Whoever scrolls looks at something else by now. */
  const onBeginDrag = () => {
    'worklet'
    scheduleOnRN(cancel)
  }
  return {highlighted, scrollToMessage, onBeginDrag}
}
