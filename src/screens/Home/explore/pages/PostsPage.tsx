import {useIsFocused} from '@react-navigation/native'
import {
  type ComponentProps,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
} from 'react'
import type {ListRef} from '@/components/List/List'
import {FeedGrid} from '@/components/masonry/FeedGrid'
import type {FeedDisplayItem} from '@/state/queries/post-feed/types'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {useSpineToTop} from '@/state/shell/spine/useSpineToTop'

/** What the explore page gives the page of every tab. */
export interface PageProps {
  isActive: boolean
  /** What stands over its top: Home's header and the opening. */
  headerOffset: number
  /** The height of its sentence, which is part of that. */
  headH: number
  scrollElRef: Ref<never>
}

interface Props
  extends PageProps,
    Omit<ComponentProps<typeof FeedGrid>, 'ref' | 'isActive' | 'headerOffset'> {
  gridRef?: Ref<ListRef<FeedDisplayItem>>
}

/** A tab that shows posts as tiles. */
export function PostsPage({
  isActive,
  headerOffset,
  headH: _,
  scrollElRef,
  gridRef,
  feed,
  ...grid
}: Props) {
  const isInFront = useIsFocused() && isActive
  const list = useRef<ListRef<FeedDisplayItem>>(null)
  useImperativeHandle(scrollElRef, () => list.current as never)
  useImperativeHandle(gridRef, () => list.current as ListRef<FeedDisplayItem>)
  const toTop = () => void list.current?.scrollToOffset({offset: 0, animated: true})
  const startOver = useEffectEvent(() => {
    toTop()
    void feed.refetch()
  })
  useEffect(() => (isInFront ? listenSoftReset(() => startOver()) : undefined), [isInFront])
  useSpineToTop(isActive, toTop)
  const bottom = useBottomBarOffset(24)
  return (
    <FeedGrid
      {...grid}
      ref={list as never}
      feed={feed}
      isActive={isActive}
      headerOffset={headerOffset}
      contentContainerStyle={{paddingBottom: bottom}}
    />
  )
}
