import type {FoodItem, FoodSection} from '@/lib/food/api/records'
import {matches} from '@/lib/strings/find'

export type MenuRow =
  | {key: string; title: string}
  /** A line parts it from the dish above. */
  | {key: string; dish: FoodItem; hasLine: boolean}

/** A menu as the rows of one list: the dishes whose name holds the words, under the names of their sections. */
export function menuRows(sections: readonly FoodSection[], search: string): MenuRow[] {
  return sections.flatMap(({id, name, items}) => {
    const found = items.filter(({title}) => matches(search, title))
    if (!found.length) return []
    const rows = found.map((dish, at) => ({key: `${id}/${dish.id}`, dish, hasLine: at > 0}))
    return [...(name ? [{key: id, title: name}] : []), ...rows]
  })
}
