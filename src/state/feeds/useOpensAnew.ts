import {useEffect, useEffectEvent, useRef} from 'react'
import {STALE} from '@/state/queries'

/**
 * Feeds stay as they were read. One that is opened again after a while is read anew as it opens: nobody has begun
 * with what stands there.
 */
export function useOpensAnew(isShown: boolean, readAt: number | undefined, read: () => unknown) {
  const hasOpened = useRef(false)
  const open = useEffectEvent(() => {
    if (readAt && Date.now() - readAt > STALE.MINUTES.ONE) void read()
  })
  useEffect(() => {
    if (!isShown || hasOpened.current) return
    hasOpened.current = true
    open()
  }, [isShown])
}
