import {randomUUID} from 'node:crypto'
import {DEFAULT_FOOD_SETTINGS, type FoodHours} from '@/lib/food/api/settings'
import {toCents} from '@/lib/food/cents'
import type {Point} from '@/lib/places/geocode'
import {Viewer} from '../../appview/viewer'
import {type Dish as DishDraft, KITCHENS, type KitchenDraft} from '../../world/food/kitchens'
import {didOf} from '../../world/identities'
import {pictureOf} from '../../world/market/seed'
import {perWorld} from '../../world/per-world'
import {TOWNS} from '../../world/towns'
import type {World} from '../../world/world'
import {seedFoodOrders} from './seed-orders'

type Modifier = {id: string; name: string; price_delta_cents: number; available: boolean}

export type Group = {
  id: string
  name: string
  required: boolean
  min: number
  max: number
  modifiers: Modifier[]
}

export type Dish = {
  id: string
  product_id: string
  title: string
  description: string | null
  price: number
  currency: string
  image: string | null
  prep_time_minutes: number | null
  available: boolean
  sort_order: number
  modifier_groups: Group[]
}

type Section = {id: string; name: string; sort_order: number; items: Dish[]}
type Menu = {id: string; name: string; is_active: boolean; sections: Section[]}

export type Settings = {
  accepting: boolean
  asap_lead_minutes: number
  allow_scheduled: boolean
  scheduled_lead_minutes: number
  delivery_enabled: boolean
  pickup_enabled: boolean
  delivery_radius_km: number
  delivery_fee_cents: number
  minimum_cents: number
  tips_enabled: boolean
  tip_presets: number[]
  lat?: number
  lng?: number
  hours: FoodHours | null
  tz?: string | null
}

export type Kitchen = {
  sellerDid: string
  /** The business that cooks, of somebody who has others, too. */
  projectId?: string
  handle: string
  name: string
  logo: string | null
  address: string
  phone?: string
  settings: Settings
  menus: Menu[]
  /** Dishes that stand in no section. */
  loose: Dish[]
}

const {exists: _, accepting_orders: accepting, ...own} = DEFAULT_FOOD_SETTINGS

export const newSettings = (): Settings => ({
  accepting,
  asap_lead_minutes: own.lead_time_minutes,
  allow_scheduled: own.scheduled_orders,
  scheduled_lead_minutes: own.scheduled_lead_minutes,
  hours: null,
  delivery_enabled: own.delivery_enabled,
  pickup_enabled: own.pickup_enabled,
  delivery_radius_km: own.delivery_radius_km,
  delivery_fee_cents: own.delivery_fee_cents,
  minimum_cents: own.minimum_cents,
  tips_enabled: own.tips_enabled,
  tip_presets: [],
})

const HALF_HOUR = 30 * 60_000
const DAY = 48 * HALF_HOUR
const MOST_TIMES = 16

/** Whoever cooks here, what there is to eat, and what was ordered and not paid yet. */
class Kitchens {
  readonly all: Kitchen[] = []
  /** A card is charged on a page in the browser, and not in the phone's own sheet. */
  paysOnPage = false

  constructor(private readonly world: World) {}

  /** What somebody ordered here, the latest first. */
  ordersOf = (buyerDid: string) =>
    this.world.market.orders.filter(one => one.buyerDid === buyerDid && one.items)

  of = (sellerDid: string) => this.all.find(one => one.sellerDid === sellerDid)
  named = (handle: string) => this.all.find(one => one.handle === handle)

  /** Of a menu that buyers see. */
  dishOf = ({menus}: Kitchen, productId: string) =>
    menus
      .filter(({is_active}) => is_active)
      .flatMap(({sections}) => sections.flatMap(({items}) => items))
      .find(({product_id}) => product_id === productId)

  isOpen({settings: {accepting: takes, hours, tz}}: Kitchen, at = new Date()) {
    if (!takes) return false
    if (!hours) return true
    const {day, time} = clockIn(at, tz)
    const isNight = ({open, close}: {open: string; close: string}) => padded(close) < padded(open)
    return (
      (hours[day] ?? []).some(
        one => time >= padded(one.open) && (isNight(one) || time < padded(one.close)),
      ) ||
      // What opened the evening before.
      (hours[(day + 6) % 7] ?? []).some(one => isNight(one) && time < padded(one.close))
    )
  }

  /** When an order for later can be ready. */
  timesOf(kitchen: Kitchen): string[] {
    const {allow_scheduled, scheduled_lead_minutes, accepting: takes} = kitchen.settings
    if (!allow_scheduled || !takes) return []
    const first = Math.ceil((Date.now() + scheduled_lead_minutes * 60_000) / HALF_HOUR) * HALF_HOUR
    return Array.from({length: 48}, (_none, index) => new Date(first + index * HALF_HOUR))
      .filter(at => this.isOpen(kitchen, at))
      .slice(0, MOST_TIMES)
      .map(at => at.toISOString())
  }
}

const padded = (time: string) => time.padStart(5, '0')

function clockIn(at: Date, tz?: string | null) {
  const parts = new Intl.DateTimeFormat('en-GB', {
    weekday: 'short',
    hour: '2-digit',
    minute: '2-digit',
    hourCycle: 'h23',
    ...(tz && {timeZone: tz}),
  }).formatToParts(at)
  const part = (type: string) => parts.find(one => one.type === type)?.value ?? ''
  const day = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'].indexOf(part('weekday'))
  return {day, time: `${part('hour')}:${part('minute')}`}
}

export const kitchensOf = perWorld(world => {
  const kitchens = new Kitchens(world)
  for (const draft of KITCHENS) kitchens.all.push(kitchenOf(world, draft))
  addDishes(kitchens.all[0], world.dishCount)
  seedFoodOrders(world, kitchens.all[0])
  return kitchens
})

const [RABAT] = TOWNS
const KM_PER_DEGREE = 111.32

const placeOf = ([north, east]: KitchenDraft['at']): Point => ({
  lat: RABAT.lat + north / KM_PER_DEGREE,
  lng: RABAT.lng + east / (KM_PER_DEGREE * Math.cos((RABAT.lat * Math.PI) / 180)),
})

function kitchenOf(world: World, draft: KitchenDraft): Kitchen {
  const {by, at, address, minutes, delivery, sign, menu, tips = [], hasNoLogo} = draft
  const sellerDid = didOf(by)
  const name = new Viewer(world, 'backend').basic(sellerDid).displayName ?? by
  const logo = pictureOf(world, [`sign ${sign} ${by}-kitchen`, 'square'], by, 'thumb.jpg')
  const {stores} = world.market
  const store = world.market.storeOf(sellerDid) ?? {sellerDid}
  const about = {
    storeName: name,
    logoUrl: hasNoLogo ? undefined : logo,
    city: 'Rabat',
    country: 'MA',
    defaultCurrency: 'MAD',
    codEnabled: true,
    cardPayEnabled: true,
  }
  // Whoever opened the store before knows some of it already.
  Object.assign(store, {...about, ...store})
  if (!stores.includes(store)) stores.push(store)
  const reviews = (draft.reviews ?? []).map(([buyer, stars, text], index) => ({
    id: `review-food-${by}-${index}`,
    productId: `food-${by}-0-0`,
    sellerDid,
    buyerDid: didOf(buyer),
    rating: stars,
    text,
    createdAt: new Date(Date.now() - (index * 9 + 2) * DAY).toISOString(),
  }))
  world.market.reviews.push(...reviews)
  return {
    sellerDid,
    handle: by,
    name,
    logo: hasNoLogo ? null : logo,
    address,
    phone: '+212537000140',
    settings: {
      ...newSettings(),
      asap_lead_minutes: minutes,
      allow_scheduled: draft.ahead ?? false,
      ...placeOf(at),
      delivery_enabled: Boolean(delivery),
      pickup_enabled: draft.pickup ?? true,
      delivery_radius_km: delivery?.radius ?? 0,
      delivery_fee_cents: toCents(delivery?.fee ?? 0),
      minimum_cents: toCents(delivery?.minimum ?? 0),
      tips_enabled: tips.length > 0,
      tip_presets: tips.map(toCents),
      hours: draft.isClosed ? {} : null,
    },
    loose: (draft.loose ?? []).map((dish, at) => dishOf(world, `${by}-loose-${at}`, dish, at)),
    menus: [
      {
        id: `menu-${by}`,
        name: 'Menu',
        is_active: true,
        sections: menu.map(([title, dishes], at) => ({
          id: `section-${by}-${at}`,
          name: title,
          sort_order: at,
          items: dishes.map((dish, index) => dishOf(world, `${by}-${at}-${index}`, dish, index)),
        })),
      },
    ],
  }
}

function dishOf(world: World, id: string, dish: DishDraft, at: number): Dish {
  const {title, text = null, price, picture, groups = [], isOut = false} = dish
  return {
    id: `dish-${id}`,
    product_id: `food-${id}`,
    title,
    description: text,
    price,
    currency: 'MAD',
    prep_time_minutes: null,
    available: !isOut,
    sort_order: at,
    image: picture ? pictureOf(world, [picture, 'square'], id, 'medium.jpg') : null,
    modifier_groups: groups.map(([name, min, max, options], group) => ({
      id: `group-${id}-${group}`,
      name,
      required: min > 0,
      min,
      max,
      modifiers: options.map((option, index) => {
        const [label, adds, left = true] = typeof option === 'string' ? [option, 0] : option
        const own = {id: `option-${id}-${group}-${index}`, name: label, available: left}
        return {...own, price_delta_cents: toCents(adds)}
      }),
    })),
  }
}

/** For long menus: the same dishes, numbered. */
function addDishes(kitchen: Kitchen, count: number) {
  const {sections} = kitchen.menus[0]
  const all = sections.flatMap(({items}) => items)
  for (let index = all.length; index < count; index++) {
    const {items} = sections[index % sections.length]
    const dish = items[Math.floor(index / sections.length) % items.length]
    const id = `more-${index}`
    items.push({
      ...dish,
      id: `dish-${id}`,
      product_id: `food-${id}`,
      available: true,
      title: `${dish.title.replace(/ \d+$/, '')} ${index}`,
      sort_order: items.length,
    })
  }
}

export const newId = (kind: string) => `${kind}-${randomUUID()}`
