import {isKitchen} from '@/lib/business/kind'
import {sellerCurrency} from '@/lib/shop/listings/seller-currency'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {useHomeCountry} from '@/state/shop/seller/home-country'
import {useStoreOf} from '@/state/shop/seller/store-of'
import {useFoodMenuTreeQuery} from './queries/menu'

/** What the own kitchen's menu is priced in, so that a meal has one sum: as its dishes, else as its restaurant sells. */
export function useKitchenCurrency(): string {
  const restaurant = useProjectsQuery().data?.find(isKitchen)
  const {data: store} = useStoreOf(restaurant?.id)
  const ofShop = sellerCurrency(store, useHomeCountry(store))
  const {data: tree} = useFoodMenuTreeQuery()
  const dishes = tree?.menus.flatMap(({sections}) => sections.flatMap(({items}) => items)) ?? []
  return dishes.find(({currency}) => currency)?.currency ?? ofShop
}
