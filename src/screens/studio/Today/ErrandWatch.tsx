import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {useSame} from '@/base/same'
import {useReading} from '@/components/kit/reading'
import {broughtTitle, drivenTitle, ONLINE} from '@/lib/rides/drive/titles'
import {type Errand, IDLE, useErrands} from '@/state/rides/drive/errand'
import {useIsBehind} from '@/state/shell/layers'
import {useIsInFront} from '@/state/shell/navigation/in-front'

export interface ErrandUnderWay extends Pick<Errand, 'kind' | 'isCourier'> {
  /** What is to be done now, and where. */
  line: string
}

/** Tells of the ride and the meals that the user has to bring somewhere, or that they can be asked for one. It draws nothing. */
export function ErrandWatch({onTold}: {onTold: (errands: ErrandUnderWay[]) => void}) {
  const {t} = useLingui()
  const {inLine} = useReading()
  const isBehind = useIsBehind()
  const {data = [], isLoading} = useErrands(useIsInFront() && !isBehind)
  const titleOf = ({kind, status}: Errand) =>
    status === IDLE ? ONLINE : kind === 'ride' ? drivenTitle(status) : broughtTitle(status)
  const errands = useSame(
    data.map(errand => {
      const {kind, isCourier, place} = errand
      return {kind, isCourier, line: inLine(t(titleOf(errand)), place)}
    }),
  )
  const tell = useEffectEvent(onTold)
  useEffect(() => {
    if (errands.length || !isLoading) tell(errands)
  }, [errands, isLoading])
  return null
}
