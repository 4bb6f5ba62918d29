import type {World} from '../../world/world'
import {payMeals} from './checkout'
import {kitchensOf} from './kitchens'
import {stepMeal} from './steps'

/** What a test makes happen in the kitchens. */
export interface KitchenAct {
  /** The latest order of this buyer goes one step on, whoever is to take it. */
  stepOf?: string
  /** Whoever was to pay on a page in the browser has done so. */
  pays?: boolean
  paysOnPage?: boolean
  /** A dish by its title, as it is from now on. */
  dish?: {title: string; price?: number; available?: boolean}
  /** A kitchen by its handle, as it is from now on. */
  kitchen?: {handle: string; accepting?: boolean}
}

export function actInKitchens(world: World, {stepOf, pays, paysOnPage, dish, kitchen}: KitchenAct) {
  const kitchens = kitchensOf(world)
  if (paysOnPage !== undefined) kitchens.paysOnPage = paysOnPage
  if (pays) payMeals(world)
  const order = world.market.orders.find(one => one.buyerDid === stepOf && one.items)
  if (order) stepMeal(world, order)
  if (dish) {
    const items = kitchens.all.flatMap(({menus}) =>
      menus.flatMap(({sections}) => sections.flatMap(section => section.items)),
    )
    Object.assign(items.find(({title}) => title === dish.title)!, dish)
  }
  if (kitchen) {
    const {settings} = kitchens.named(kitchen.handle)!
    settings.accepting = kitchen.accepting ?? settings.accepting
  }
}
