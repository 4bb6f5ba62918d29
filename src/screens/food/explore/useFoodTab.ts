import {useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import type {SentenceAction} from '@/lib/actions/action'
import {atOf} from '@/lib/assistant/words/time'
import {dishKey, type EatDish} from '@/lib/food/dishes'
import {useTabTyped} from '@/state/actions/sentence/typed'
import {useEatDishes} from '@/state/food/dishes'
import {FOOD_QUERY_KEYS} from '@/state/food/queries/keys'
import {endAction, useActionFor} from '@/state/home/explore/action'
import {EAT, ownsTab} from '@/state/home/explore/tabs'

const BLANK: SentenceAction = {key: 'eat', slots: {}, editing: null, inTab: true}

export const useEatDishesOrNone = (action?: SentenceAction) => useEatDishes(action ?? BLANK)

/** What is typed is looked for in the menus, unless it names an hour. */
function asTyped(action: SentenceAction | undefined, typed: string): SentenceAction | undefined {
  if (!action || !typed || atOf(typed, new Date())) return action
  return {...action, slots: {...action.slots, what: {value: typed, weak: false}}}
}

/** The dishes of the tab, and the one that was picked. */
export function useFoodTab(isInFront: boolean) {
  const queryClient = useQueryClient()
  const action = useActionFor(EAT, one => ownsTab(one, EAT))
  const now = useTabTyped()
  const typed = isInFront ? now : ''
  const found = useEatDishesOrNone(asTyped(action, typed))
  const [key, setKey] = useState<string>()
  const picked = found.dishes?.find(dish => dishKey(dish) === key)
  const pick = (dish: EatDish) => {
    // What was ordered keeps its sentence; another dish is another one.
    if (action?.done) endAction()
    setKey(dishKey(dish))
    // Its price may have changed since the menu was read.
    void queryClient.invalidateQueries({queryKey: [FOOD_QUERY_KEYS.menu, dish.store.handle]})
  }
  return {action, typed, found, picked, pick, drop: () => setKey(undefined)}
}
