import {type ComponentProps, type Ref, useEffectEvent, useImperativeHandle, useRef} from 'react'
import {FeedGrid} from '@/components/feeds/masonry/FeedGrid'
import type {ListRef} from '@/components/List/List'
import type {GridFeed} from '@/state/feeds/queries/grids/grid-feed'
import type {FeedDisplayItem} from '@/state/feeds/queries/types'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {useWhileInFront} from '@/state/shell/navigation/in-front'
import {useSpineToTop} from '@/state/shell/spine/useSpineToTop'
import {STORIES_TRAVEL} from '@/state/stories/stories-flight/flight'
import {useRenewal} from './useRenewal'

/** What the explore page gives the page of every tab. */
export interface PageProps {
  isActive: boolean
  /** What stands over its top: Home's header and the opening. */
  headerOffset: number
  /** The height of its sentence, which is part of that. */
  headH: number
  /** The stories stand above it. Once they have scrolled away, its foot lies so far below the window. */
  hasStories: boolean
  scrollElRef: Ref<never>
}

interface Props
  extends PageProps,
    Omit<ComponentProps<typeof FeedGrid>, 'ref' | 'isActive' | 'headerOffset' | 'round'> {
  gridRef?: Ref<ListRef<FeedDisplayItem>>
  /** What the posts are about, where the reader can change that. */
  about?: string
  /** Loads them anew for somebody who comes back, where that is not what a pull does. */
  renew?: GridFeed['refetch']
}

/** A tab that shows posts as tiles. */
export function PostsPage({
  isActive,
  headerOffset,
  headH: _,
  hasStories,
  scrollElRef,
  gridRef,
  feed,
  about = '',
  renew,
  ...grid
}: Props) {
  const list = useRef<ListRef<FeedDisplayItem>>(null)
  useImperativeHandle(scrollElRef, () => list.current as never)
  useImperativeHandle(gridRef, () => list.current as ListRef<FeedDisplayItem>)
  const toTop = () => void list.current?.scrollToOffset({offset: 0, animated: true})
  const {refetch, round} = useRenewal({feed, isActive, list, about, renew})
  const startOver = useEffectEvent(() => {
    toTop()
    void refetch()
  })
  useWhileInFront(() => listenSoftReset(() => startOver()), isActive)
  useSpineToTop(isActive, toTop)
  const bottom = useBottomBarOffset(24) + (hasStories ? STORIES_TRAVEL : 0)
  return (
    <FeedGrid
      {...grid}
      ref={list as never}
      feed={{...feed, refetch}}
      round={round}
      isActive={isActive}
      headerOffset={headerOffset}
      contentContainerStyle={{paddingBottom: bottom}}
    />
  )
}
