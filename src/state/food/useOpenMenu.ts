import type {ActionPlace} from '@/lib/actions/action'
import type {FoodStore} from '@/lib/food/api/records'
import {nameSpot, openEatKitchen} from '@/state/food/food-page'
import {useSavedAddress} from '@/state/places/saved'

/** Opens a kitchen's menu, for a meal that goes to where a sentence says. */
export function useOpenMenu() {
  const addressed = useSavedAddress()
  return (kitchen: FoodStore, from?: ActionPlace) => {
    const {id, name, lat, lng}: Partial<ActionPlace> = from ? addressed(from) : {}
    if (lat !== undefined && lng !== undefined) {
      nameSpot({lat, lng, ...(id === 'here' ? {measuredAt: 0} : name && {text: name})})
    }
    openEatKitchen(kitchen)
  }
}
