import {useQueryClient} from '@tanstack/react-query'
import type {FoodItemInput} from '@/lib/food/api/bodies'
import type {FoodMenu} from '@/lib/food/api/records'
import {
  addDish,
  editDish,
  readFoodMenuTree,
  seedFoodMenu,
  updateFoodMenu,
  updateFoodModifier,
} from '@/lib/food/api/requests'
import {STALE} from '@/state/queries'
import {
  refresh,
  useCommerceMutation,
  useCommerceQuery,
  useSettlingMutation,
} from '@/state/trade/queries/hooks'
import {useNewSince, useSureCreation} from '@/state/trade/queries/sure'
import {FOOD_QUERY_KEYS as KEYS} from './keys'

/** The seller's own menus. */
export const useFoodMenuTreeQuery = (enabled = true) =>
  useCommerceQuery([KEYS.menus], readFoodMenuTree, {
    staleTime: STALE.MINUTES.ONE,
    isOwn: true,
    enabled,
  })

/** The seller's menus, and every menu as buyers read it. */
const MENUS = [KEYS.menus, KEYS.menu]

/** For what changes menus from outside; the app's own changes refresh them by themselves. */
export function useInvalidateMenus() {
  const queryClient = useQueryClient()
  return () => refresh(queryClient, MENUS)
}

export const useSeedFoodMenuMutation = () =>
  useCommerceMutation(() => seedFoodMenu(), [...MENUS, KEYS.settings])

export const useAddDishMutation = () =>
  useCommerceMutation(
    ({sectionId, input}: {sectionId: string; input: FoodItemInput}) => addDish(sectionId, input),
    MENUS,
  )

const dishesOf = (menus: readonly FoodMenu[]) =>
  menus.flatMap(({sections}) => sections.flatMap(({items}) => items))

/** For the form that makes a dish of this menu. */
export function useSureAddDishMutation(menu?: FoodMenu) {
  const isNew = useNewSince(dishesOf(menu ? [menu] : []))
  const {mutateAsync: edit} = useEditDishMutation()
  return useSureCreation(
    'dish',
    useAddDishMutation(),
    async ({input}, sentAt) => {
      const {menus} = await readFoodMenuTree()
      const dishes = dishesOf(menus.filter(({id}) => id === menu?.id))
      return dishes.find(one => one.title === input.title && isNew(one, sentAt))
    },
    ({id: itemId}, {sectionId, input}) => edit({itemId, input: {...input, section_id: sectionId}}),
    [KEYS.menus],
  )
}

export const useEditDishMutation = () =>
  useSettlingMutation(
    ({itemId, input}: {itemId: string; input: FoodItemInput}) => editDish(itemId, input),
    () => MENUS,
  )

export const useUpdateFoodMenuMutation = () =>
  useSettlingMutation(
    ({menuId, ...change}: {menuId: string} & Parameters<typeof updateFoodMenu>[1]) =>
      updateFoodMenu(menuId, change),
    () => MENUS,
  )

export const useUpdateFoodModifierMutation = () =>
  useSettlingMutation(
    ({modifierId, ...change}: {modifierId: string} & Parameters<typeof updateFoodModifier>[1]) =>
      updateFoodModifier(modifierId, change),
    () => MENUS,
  )
