import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {broughtTitle, drivenTitle} from '@/lib/rides/drive/titles'
import {type Errand, useErrand} from '@/state/rides/drive/errand'
import {useIsBehind} from '@/state/shell/layers'
import {useIsInFront} from '@/state/shell/navigation/in-front'

export interface ErrandUnderWay extends Omit<Errand, 'status' | 'rideId' | 'mealId'> {
  /** What is to be done now. */
  line: string
}

/** Tells of the ride or the meal that the user has to bring somewhere, or that there is none. It draws nothing. */
export function ErrandWatch({onTold}: {onTold: (errand: ErrandUnderWay | null) => void}) {
  const {t} = useLingui()
  const isBehind = useIsBehind()
  const {data: errand, isLoading} = useErrand(useIsInFront() && !isBehind)
  const line =
    errand && t(errand.kind === 'ride' ? drivenTitle(errand.status) : broughtTitle(errand.status))
  const {kind = 'ride', isCourier = false} = errand ?? {}
  const tell = useEffectEvent(onTold)
  useEffect(() => {
    if (line) tell({line, kind, isCourier})
    else if (!isLoading) tell(null)
  }, [line, kind, isCourier, isLoading])
  return null
}
