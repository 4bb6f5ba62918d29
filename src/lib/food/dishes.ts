import type {FoodItem, FoodStore, FoodStoreMenu} from '@/lib/food/api/records'
import {plainText} from '@/lib/strings/plain'
import {canBeHad} from './basket'
import {mergeStore} from './kitchen'

/** A dish that one tap orders. `total` has the way to the door in it, in the dish's currency. */
export interface EatDish {
  store: FoodStore
  item: FoodItem
  total: number
}

export interface RankedDish extends EatDish {
  score: number
}

/** Told apart from those of other kitchens. */
export const dishKey = ({store, item}: EatDish) => `${store.sellerDid}:${item.id}`

/** Whether it cooks now, and brings its food to where it was asked for. */
export const usable = (store: FoodStore): boolean =>
  store.open_now &&
  store.accepting_orders !== false &&
  store.delivers_here !== false &&
  store.fulfillment?.delivery !== false &&
  store.delivery !== null

const FAR_KM = 99

/** Only few kitchens are asked for their menus: who is closed, and doesn't say more, comes last. */
const mayCook = ({open_now, allow_scheduled}: FoodStore) => open_now || allow_scheduled === true

/**
 * For a meal that somebody wants `isLater`, also who is closed now, and without those that take no orders ahead. Some tell
 * that in their menu alone: see `takingAhead`.
 */
export const nearestKitchens = (
  stores: readonly FoodStore[],
  count: number,
  isLater = false,
): FoodStore[] =>
  stores
    .filter(store =>
      isLater
        ? store.allow_scheduled !== false && usable({...store, open_now: true})
        : usable(store),
    )
    .sort(
      (a, b) =>
        Number(mayCook(b)) - Number(mayCook(a)) ||
        (a.distance_km ?? FAR_KM) - (b.distance_km ?? FAR_KM),
    )
    .slice(0, count)

const isMeal = (wish: string) => wish.startsWith('meal:')

/** How a menu calls one of what somebody asks for: "salades", "sandwiches", "curries", "gâteaux", "سلطات". */
const PLURALS: [ending: RegExp, singular: string][] = [
  [/s$/, ''],
  [/(?<=eu|au|ou)x$/, ''],
  [/(?<=ch|sh|x|o)es$/, ''],
  [/ies$/, 'y'],
  [/ات$/, 'ه'],
  [/ات$/, 'ا'],
]
const SHORTEST_WORD = 3
/** "Une salade" is nothing with prunes. */
const ARTICLES = new Set(['une', 'des', 'les', 'the', 'some', 'chi'])

/** Whether a text has a word anywhere in it, or the singular of that among its words: "mais" is no "maison". */
function has(text: string, word: string): boolean {
  if (text.includes(word)) return true
  const words = text.split(/[\s,.;:()/+&-]+/)
  return PLURALS.some(([ending, singular]) => words.includes(word.replace(ending, singular)))
}

/** How well a dish fits what was asked for: words in its name count three times. */
export function matchOf({title, description}: FoodItem, wish: string): number {
  if (isMeal(wish)) return 0
  const name = plainText(title)
  const text = plainText(description ?? '')
  return plainText(wish)
    .split(/\s+/)
    .filter(word => word.length >= SHORTEST_WORD && !ARTICLES.has(word))
    .reduce((sum, word) => sum + (has(name, word) ? 3 : has(text, word) ? 1 : 0), 0)
}

/** Nothing is left to choose, and the kitchen cooks for so little. */
const isOneTap = (store: FoodStore, item: FoodItem) =>
  item.available &&
  item.modifier_groups.every(({required, min}) => !required && min <= 0) &&
  item.price >= (store.delivery?.minimum_cents ?? 0) / 100

const scoreOf = ({distance_km, rating, eta_minutes}: FoodStore, match: number) =>
  match * 10 - (distance_km ?? 5) * 0.8 + (rating ?? 3.8) * 0.6 - (eta_minutes ?? 40) / 30

/** A kitchen with its menu, if that could be read. */
export interface Kitchen {
  store: FoodStore
  menu?: FoodStoreMenu | null
}

/** Those that cook for a later hour, as their menus tell it. Who is closed now names the hours from the first on. */
export const takingAhead = (kitchens: readonly Kitchen[], iso: string): Kitchen[] =>
  kitchens.filter(({store, menu}) => {
    if (!menu) return true
    const {allow_scheduled, open_now, times} = mergeStore(store, menu.store)
    return allow_scheduled && (open_now || times.some(at => Date.parse(at) <= Date.parse(iso)))
  })

/** All that fits, as it stands in the menus. */
const fitting = (kitchens: readonly Kitchen[], wish: string) =>
  kitchens
    .flatMap(({store: held, menu}) => {
      if (!menu) return []
      const store = mergeStore(held, menu.store)
      return menu.sections
        .flatMap(({items}) => items)
        .map(item => ({store, item, match: matchOf(item, wish)}))
    })
    .filter(({match}) => match > 0 || isMeal(wish))

/** Who has what was asked for, also where one chooses a size first, or one piece is too little to bring. */
export const kitchenWith = (kitchens: readonly Kitchen[], wish: string): FoodStore | undefined =>
  fitting(kitchens, wish)
    .filter(({item}) => canBeHad(item))
    .toSorted((a, b) => b.match - a.match)[0]?.store

/** The dishes that fit, the best first. */
export const rankDishes = (kitchens: readonly Kitchen[], wish: string): RankedDish[] =>
  fitting(kitchens, wish)
    .filter(({store, item}) => isOneTap(store, item))
    .map(({store, item, match}) => ({
      store,
      item,
      score: scoreOf(store, match),
      total: item.price + (store.delivery?.fee_cents ?? 0) / 100,
    }))
    .sort((a, b) => b.score - a.score)

/** The dish as a newer menu has it; nothing when one tap can't order it any more. */
export const dishIn = (menu: FoodStoreMenu, {store, item: {id}}: EatDish): EatDish | undefined =>
  rankDishes([{store, menu}], 'meal:').find(({item}) => item.id === id)

/** By kitchen, in the order of their best dishes. */
function byKitchen(ranked: readonly RankedDish[]): RankedDish[][] {
  const groups = new Map<string, RankedDish[]>()
  for (const dish of ranked) {
    const group = groups.get(dish.store.sellerDid)
    if (group) group.push(dish)
    else groups.set(dish.store.sellerDid, [dish])
  }
  return [...groups.values()]
}

/** The best dish of each kitchen. */
export const bestOfEach = (ranked: readonly RankedDish[], limit: number): RankedDish[] =>
  byKitchen(ranked)
    .map(([best]) => best!)
    .slice(0, limit)

/** Deals them out in turns, so that each kitchen shows early. */
export function inTurns(ranked: readonly RankedDish[], limit: number): RankedDish[] {
  const groups = byKitchen(ranked)
  const longest = Math.max(0, ...groups.map(group => group.length))
  const dealt: RankedDish[] = []
  for (let turn = 0; turn < longest && dealt.length < limit; turn++) {
    for (const group of groups) if (group[turn]) dealt.push(group[turn]!)
  }
  return dealt.slice(0, limit)
}
