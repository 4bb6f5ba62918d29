import {useEffect, useEffectEvent} from 'react'
import {createBackoff} from '@/base/backoff'
import {MINUTE} from '@/base/time'

/** Asks ever more rarely for what is paid and not there yet. */
export function useAskAgain(refetch: () => unknown, isAwaited: boolean) {
  const ask = useEffectEvent(refetch)
  useEffect(() => {
    if (!isAwaited) return
    const pauses = createBackoff(1000, MINUTE)
    const again = () => {
      void ask()
      pauses.run(again)
    }
    // What opens has just asked.
    pauses.isReady()
    pauses.run(again)
    return pauses.stop
  }, [isAwaited])
}
