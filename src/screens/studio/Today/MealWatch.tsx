import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {useSame} from '@/base/same'
import {useReading} from '@/components/kit/reading'
import {mealLabel} from '@/lib/food/labels'
import {dishesBeside, foodOrderExtras} from '@/lib/food/order'
import {shopOf} from '@/lib/orders/buyer'
import {soonText} from '@/lib/strings/dates'
import {isolated} from '@/lib/strings/text'
import {useMyOpenFoodOrdersQuery, useOpenMeals} from '@/state/food/queries/orders'
import {useCalledOff} from '@/state/orders/useCalledOff'
import {useIsInFront} from '@/state/shell/navigation/in-front'
import {tellNoticed} from '@/state/shell/noticed'

export interface MealUnderWay {
  id: string
  /** Whose it is, and how it is doing. */
  line: string
}

/** Tells of the meals that are on their way. It draws nothing. */
export function MealWatch({onTold}: {onTold: (meals: MealUnderWay[]) => void}) {
  const {t, i18n} = useLingui()
  const {inLine, listed} = useReading()
  const isInFront = useIsInFront()
  const orders = useOpenMeals(isInFront)
  const {data, isLoading} = useMyOpenFoodOrdersQuery(false)
  useCalledOff(
    data,
    off => {
      const shops = listed(off.map(order => isolated(shopOf(order) ?? t`The shop`)))
      tellNoticed(t`Your order was cancelled: ${shops}`, false, {type: 'warning', duration: 8000})
    },
    isInFront,
  )
  const meals = useSame(
    orders.map(order => {
      const {scheduledFor} = foodOrderExtras(order)
      const time = scheduledFor && soonText(i18n, scheduledFor)
      const standing = t(mealLabel(order.status, scheduledFor))
      const line = [shopOf(order), dishesBeside(order, orders), standing, time && t`For ${time}`]
      return {id: order.id, line: inLine(...line)}
    }),
  )
  const tell = useEffectEvent(onTold)
  useEffect(() => {
    if (meals.length || !isLoading) tell(meals)
  }, [meals, isLoading])
  return null
}
