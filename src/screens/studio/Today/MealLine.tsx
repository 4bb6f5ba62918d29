import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {Pizza_Stroke2_Corner0_Rounded as Pizza} from '@/components/icons/Pizza'
import {useReading} from '@/components/kit/reading'
import {mealLabel} from '@/lib/food/labels'
import {openEatOrder} from '@/state/food/food-page'
import {useMyOpenFoodOrdersQuery, useOpenMeals} from '@/state/food/queries/orders'
import {UnderWay} from './UnderWay'

interface Props {
  isInFront: boolean
  /** It can be told whether there is one. */
  onKnown: () => void
}

/** The meal that is on its way, for as long as there is one. */
export function MealLine({isInFront, onKnown}: Props) {
  const {t} = useLingui()
  const {inLine} = useReading()
  const [order] = useOpenMeals(isInFront)
  const {isLoading} = useMyOpenFoodOrdersQuery(false)
  const tell = useEffectEvent(onKnown)
  useEffect(() => {
    if (!isLoading) tell()
  }, [isLoading])
  if (!order) return null
  const kitchen = order.sellerStoreName || order.sellerDisplayName
  return (
    <UnderWay
      testID="todayMealLine"
      icon={Pizza}
      line={inLine(kitchen, t(mealLabel(order.status)))}
      hint={t`Opens your order`}
      onPress={() => openEatOrder(order.id)}
    />
  )
}
