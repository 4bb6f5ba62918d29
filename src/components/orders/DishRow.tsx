import {Row} from '@/components/studio-kit/Row'
import {writePrice} from '@/lib/currency/currency'
import type {FoodLine} from '@/lib/food/order'

/** A dish of an order: how many, how one wants it, and what that costs. */
export function DishRow({dish, currency}: {dish: FoodLine; currency: string | undefined}) {
  const {title, quantity, modifiers, note, unitPrice} = dish
  const details = [...modifiers.map(({name}) => name), note].filter(Boolean)
  return (
    <Row
      title={quantity > 1 ? `${quantity} × ${title}` : title}
      titleLines={2}
      subtitle={details.join(' · ')}
      subtitleLines="all"
      value={unitPrice === null ? undefined : writePrice(unitPrice * quantity, currency)}
    />
  )
}
