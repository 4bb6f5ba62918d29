import {type QueryKey, useQueryClient} from '@tanstack/react-query'
import {useEffect, useEffectEvent, useRef} from 'react'
import {STALE} from '@/state/queries'

interface Options {
  /** Of the feed. */
  queryKey: QueryKey
  isShown: boolean
  readAt: number | undefined
  read: () => unknown
  /** Looks for newer posts, and leaves what stands there. */
  look?: () => unknown
}

/**
 * Feeds stay as they were read. One that is opened again after a while is read anew as it opens: nobody has begun
 * with what stands there. Where another page shows the same feed, somebody has, and comes back to their place.
 */
export function useOpensAnew({queryKey, isShown, readAt, read, look}: Options) {
  const queryClient = useQueryClient()
  const hasOpened = useRef(false)
  const open = useEffectEvent(() => {
    if (!readAt || Date.now() - readAt <= STALE.MINUTES.ONE) return
    const query = queryClient.getQueryCache().find({queryKey, exact: true})
    const isElsewhere = (query?.getObserversCount() ?? 0) > 1
    void (isElsewhere ? look?.() : read())
  })
  useEffect(() => {
    if (!isShown || hasOpened.current) return
    hasOpened.current = true
    open()
  }, [isShown])
}
