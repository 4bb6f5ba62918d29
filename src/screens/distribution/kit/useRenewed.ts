import {useEffect, useEffectEvent} from 'react'
import {useIsInFront} from '@/state/shell/navigation/in-front'

/** An answer of the backend that can be asked for again. */
export interface Renewable {
  isStale: boolean
  isFetching: boolean
  refetch: () => Promise<{error?: unknown}>
}

/** Pages of a tab stay when another one is opened: on the way back they ask for what is old by then. */
export function useRenewed(...answers: readonly Renewable[]) {
  const isInFront = useIsInFront()
  const renew = useEffectEvent(() => {
    for (const {isStale, isFetching, refetch} of answers) if (isStale && !isFetching) void refetch()
  })
  useEffect(() => {
    if (isInFront) renew()
  }, [isInFront])
}
