import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {useReading} from '@/components/kit/reading'
import {mealLabel} from '@/lib/food/labels'
import {useMyOpenFoodOrdersQuery, useOpenMeals} from '@/state/food/queries/orders'
import {useIsInFront} from '@/state/shell/navigation/in-front'

export interface MealUnderWay {
  id: string
  /** Whose it is, and how it is doing. */
  line: string
}

/** Tells of the meal that is on its way, or that there is none. It draws nothing. */
export function MealWatch({onTold}: {onTold: (meal: MealUnderWay | null) => void}) {
  const {t} = useLingui()
  const {inLine} = useReading()
  const [order] = useOpenMeals(useIsInFront())
  const {isLoading} = useMyOpenFoodOrdersQuery(false)
  const id = order?.id
  const kitchen = order?.sellerStoreName || order?.sellerDisplayName
  const line = order && inLine(kitchen, t(mealLabel(order.status)))
  const tell = useEffectEvent(onTold)
  useEffect(() => {
    if (id && line) tell({id, line})
    else if (!isLoading) tell(null)
  }, [id, line, isLoading])
  return null
}
