import {useLingui} from '@lingui/react/macro'
import {type RefObject, useEffect, useEffectEvent, useRef, useState} from 'react'
import type {ListRef} from '@/components/List/List'
import * as Toast from '@/components/Toast'
import {useAppState} from '@/platform/app-state'
import type {GridFeed} from '@/state/feeds/queries/grids/grid-feed'
import type {FeedDisplayItem} from '@/state/feeds/queries/types'
import {TAB_FRESH_MS} from '@/state/home/queries/explore/scope'
import {useWhileInFront} from '@/state/shell/navigation/in-front'
import {STORIES_TRAVEL} from '@/state/stories/stories-flight/flight'

interface Options {
  feed: GridFeed
  isActive: boolean
  list: RefObject<ListRef<FeedDisplayItem> | null>
  /** What the posts are about. Those about something else are read from their beginning. */
  about: string
  /** Loads them anew for somebody who did not ask for it. */
  renew?: GridFeed['refetch']
}

/**
 * When a tab's posts are loaded anew: whenever the reader wants it, and when they come back to its top after
 * a while. Then the newest stand first. Whoever reads further down finds every tile where it was.
 */
export function useRenewal({feed, isActive, list, about, renew}: Options) {
  const {t} = useLingui()
  const [count, setCount] = useState(0)
  const begin = () => setCount(now => now + 1)

  const refetch = async () => {
    const isRead = await feed.refetch()
    begin()
    if (!isRead && feed.items.length) Toast.show(t`New posts could not be loaded`, {type: 'error'})
    return isRead
  }

  const isAtTop = () => (list.current?.getAbsoluteLastScrollOffset() ?? 0) <= STORIES_TRAVEL
  const comeBack = useEffectEvent(async () => {
    const {updatedAt, isRefetching, isError} = feed
    const isOld = updatedAt > 0 && Date.now() - updatedAt > TAB_FRESH_MS
    // It may have failed before anybody came.
    const hasNothing = isError && !updatedAt
    if (isRefetching || !isAtTop() || !(isOld || hasNothing)) return
    await (renew ?? feed.refetch)()
    if (isAtTop()) begin()
  })
  const isAwake = useAppState() === 'active'
  useWhileInFront(() => void comeBack(), isActive && isAwake)

  const known = useRef(about)
  useEffect(() => {
    if (known.current === about) return
    known.current = about
    list.current?.scrollToOffset({offset: 0, animated: false})
  }, [about, list])

  return {refetch, round: `${about} ${count}`}
}
