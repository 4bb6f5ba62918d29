import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent} from 'react'

/** An answer of the backend that can be asked for again. */
export interface Renewable {
  isStale: boolean
  isFetching: boolean
  refetch: () => Promise<{error?: unknown}>
}

/** Pages of a tab stay when another one is opened: on the way back they ask for what is old by then. */
export function useRenewed(...answers: readonly Renewable[]) {
  const isFocused = useIsFocused()
  const renew = useEffectEvent(() => {
    for (const {isStale, isFetching, refetch} of answers) if (isStale && !isFetching) void refetch()
  })
  useEffect(() => {
    if (isFocused) renew()
  }, [isFocused])
}
