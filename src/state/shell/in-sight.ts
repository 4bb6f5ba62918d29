import {useEffect, useEffectEvent, useRef} from 'react'
import {useIsBehind} from '@/state/shell/layers'
import {useIsScreenInFront} from '@/state/shell/navigation/in-front'

/** Whether the view can be seen and touched: its screen is in front, and no layer lies over it. */
export function useIsInSight(): boolean {
  const isBehind = useIsBehind()
  return useIsScreenInFront() && !isBehind
}

/** Once what was seen is covered, or its screen left: what still opens has not been seen yet. */
export function useWhenCovered(end: () => void, isWanted = true) {
  const isInSight = useIsInSight()
  const wasSeen = useRef(false)
  const stop = useEffectEvent(end)
  useEffect(() => {
    if (isInSight) wasSeen.current = true
    else if (wasSeen.current && isWanted) stop()
  }, [isInSight, isWanted])
}
