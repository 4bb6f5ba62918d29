import {roundTo} from '@/lib/numbers/write'
import type {Point} from '@/lib/places/geocode'

/** First elements of the keys that food is cached under. */
export const FOOD_QUERY_KEYS = {
  near: 'food-near',
  menu: 'food-menu',
  order: 'food-order',
  orderRow: 'food-order-row',
  myOrders: 'food-my-orders',
  kitchen: 'food-kitchen',
  menus: 'food-menus',
  settings: 'food-settings',
} as const

/** How often what is cooked and carried is asked for, in milliseconds. */
export const FOOD_POLL_MS = 8000
/** The kitchens' answers are fresh for so long. */
export const FOOD_FRESH_MS = 5000

/** Some hundred metres: positions close to each other share one answer. */
export const roundedPoint = ({lat, lng}: Point): Point => ({
  lat: roundTo(lat, 3),
  lng: roundTo(lng, 3),
})
