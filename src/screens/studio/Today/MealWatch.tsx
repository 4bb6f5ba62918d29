import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {useSame} from '@/base/same'
import {useReading} from '@/components/kit/reading'
import {mealLabel} from '@/lib/food/labels'
import {shopOf} from '@/lib/orders/buyer'
import {useMyOpenFoodOrdersQuery, useOpenMeals} from '@/state/food/queries/orders'
import {useIsInFront} from '@/state/shell/navigation/in-front'

export interface MealUnderWay {
  id: string
  /** Whose it is, and how it is doing. */
  line: string
}

/** Tells of the meals that are on their way. It draws nothing. */
export function MealWatch({onTold}: {onTold: (meals: MealUnderWay[]) => void}) {
  const {t} = useLingui()
  const {inLine} = useReading()
  const orders = useOpenMeals(useIsInFront())
  const {isLoading} = useMyOpenFoodOrdersQuery(false)
  const meals = useSame(
    orders.map(order => ({id: order.id, line: inLine(shopOf(order), t(mealLabel(order.status)))})),
  )
  const tell = useEffectEvent(onTold)
  useEffect(() => {
    if (meals.length || !isLoading) tell(meals)
  }, [meals, isLoading])
  return null
}
