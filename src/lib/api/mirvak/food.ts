import type {CommerceOrder} from './commerce/types'

/** The names under which replies carry what a kitchen is to cook. */
const LINES = ['items', 'lines', 'food_items', 'foodItems']

/** Food is ordered and cancelled by rules of its own. */
export const isFoodOrder = (order: CommerceOrder): boolean =>
  LINES.some(name => {
    const lines = (order as unknown as Record<string, unknown>)[name]
    return Array.isArray(lines) && lines.length > 0
  })
