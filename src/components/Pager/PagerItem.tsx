import {type ComponentRef, type ReactNode, startTransition, useEffect, useState} from 'react'
import type {ScrollView} from 'react-native'
import {type AnimatedRef, useAnimatedRef} from 'react-native-reanimated'
import {Kept} from '@/components/kit/Kept'
import {type ListScrollHandlers, ScrollProvider} from '@/components/List/ScrollProvider'

/** The list of a page, or whatever else scrolls it. */
export type PageScroller = AnimatedRef<ComponentRef<typeof ScrollView>>

export interface PageProps {
  /** What the page keeps free at its top. */
  headerHeight: number
  /** So high a page's content must be for the header to slide up; a short page leaves a gap without it. */
  minHeight: number
  isFocused: boolean
  /** Goes to the view that scrolls the page. */
  // biome-ignore lint/suspicious/noExplicitAny: a list, a scroll view: whatever scrolls
  scrollElRef: any
}

/**
 * Until one swipe can lead to it, nobody can see a page: one that is costly to draw need only ask for its things
 * while `isNear` is false. It stays true.
 */
export type RenderPage = (props: PageProps, isNear: boolean) => ReactNode

interface Props extends Omit<PageProps, 'scrollElRef'> {
  index: number
  isReady: boolean
  /** Open, or beside the open one. */
  isNear: boolean
  /** A finger is on its way to the next page, or was. */
  isSwiped: boolean
  onScrollWorklet: ListScrollHandlers['onScroll']
  onBeginDrag?: ListScrollHandlers['onBeginDrag']
  registerRef: (scroller: PageScroller | null, index: number) => void
  renderTab?: RenderPage | false | null
}

/**
 * Pages beside the open one wait, so that the first is drawn without them. They come together, and for a finger at
 * once.
 */
const MOUNT_DELAY = 500

export function PagerItem({
  index,
  isReady,
  isNear,
  isSwiped,
  isFocused,
  onScrollWorklet,
  onBeginDrag,
  registerRef,
  renderTab,
  headerHeight,
  minHeight,
}: Props) {
  const scrollElRef: PageScroller = useAnimatedRef()
  const [mounted, setMounted] = useState(isFocused)
  const [isSeen, setSeen] = useState(isFocused)
  if ((isFocused || isSwiped) && !isSeen) {
    setMounted(true)
    setSeen(true)
  }

  useEffect(() => {
    if (mounted || !isReady) return
    const timer = setTimeout(() => setMounted(true), MOUNT_DELAY)
    return () => clearTimeout(timer)
  }, [mounted, isReady])

  // The page that is turned to goes first.
  const [wasNear, setWasNear] = useState(isNear)
  useEffect(() => {
    // React would draw for the same again, too.
    if (isNear && !wasNear) startTransition(() => setWasNear(true))
  }, [isNear, wasNear])
  const isDrawn = wasNear || isFocused

  const shown = isReady && mounted && !!renderTab
  // Until somebody turns to a page, it need not know that the header has grown.
  const [room, setRoom] = useState({headerHeight, minHeight})
  const isOld = room.headerHeight !== headerHeight || room.minHeight !== minHeight
  if (isOld && (isSeen || !shown)) setRoom({headerHeight, minHeight})

  useEffect(() => {
    if (!shown || !isDrawn) return
    registerRef(scrollElRef, index)
    return () => registerRef(null, index)
  }, [shown, isDrawn, isSeen, registerRef, scrollElRef, index])

  if (!shown) return null
  return (
    <ScrollProvider onScroll={onScrollWorklet} onBeginDrag={onBeginDrag}>
      <Kept>{renderTab({...room, isFocused, scrollElRef}, isDrawn)}</Kept>
    </ScrollProvider>
  )
}
