import type {ActionPlace, ActionSlots} from '@/lib/actions/action'
import type {FoodStore} from '@/lib/food/api/records'
import {changeWishes, getFood, nameSpot, openEatKitchen} from '@/state/food/food-page'
import {useSavedAddress} from '@/state/places/saved'

/** Opens a kitchen's menu, for a meal that goes to where a sentence says, and when. */
export function useOpenMenu() {
  const addressed = useSavedAddress()
  return (kitchen: FoodStore, {from, at}: ActionSlots) => {
    const {id, name, lat, lng}: Partial<ActionPlace> = from ? addressed(from.value) : {}
    if (lat !== undefined && lng !== undefined) {
      nameSpot({lat, lng, ...(id === 'here' ? {measuredAt: 0} : name && {text: name})})
    }
    openEatKitchen(kitchen)
    // A guess takes no hour away that was chosen with the basket.
    if (at && (!at.weak || !getFood().lines.length)) changeWishes({time: at.value.iso})
  }
}
