import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {broughtTitle, drivenTitle, ONLINE} from '@/lib/rides/drive/titles'
import {type Errand, IDLE, useErrand} from '@/state/rides/drive/errand'
import {useIsBehind} from '@/state/shell/layers'
import {useIsInFront} from '@/state/shell/navigation/in-front'

export interface ErrandUnderWay extends Omit<Errand, 'status' | 'rideId' | 'mealId'> {
  /** What is to be done now. */
  line: string
}

/** Tells of the ride or the meal that the user has to bring somewhere, that they can be asked for one, or neither. It draws nothing. */
export function ErrandWatch({onTold}: {onTold: (errand: ErrandUnderWay | null) => void}) {
  const {t} = useLingui()
  const isBehind = useIsBehind()
  const {data: errand, isLoading} = useErrand(useIsInFront() && !isBehind)
  const titleOf = ({kind, status}: Errand) =>
    status === IDLE ? ONLINE : kind === 'ride' ? drivenTitle(status) : broughtTitle(status)
  const line = errand && t(titleOf(errand))
  const {kind = 'ride', isCourier = false} = errand ?? {}
  const tell = useEffectEvent(onTold)
  useEffect(() => {
    if (line) tell({line, kind, isCourier})
    else if (!isLoading) tell(null)
  }, [line, kind, isCourier, isLoading])
  return null
}
