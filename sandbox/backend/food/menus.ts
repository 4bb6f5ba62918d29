import type {Hono} from 'hono'
import {inLanguageOf, jsonBody, ok, type Signed} from '../../http/backend'
import type {Fields} from '../../http/fields'
import type {World} from '../../world/world'
import {missing} from '../commerce/requests'
import {studioOf} from '../studio/studio'
import {type Dish, type Group, type Kitchen, kitchensOf, newId, newSettings} from './kitchens'

const FIRST_SECTIONS = [
  ['Starters', 'Entrées', 'مقبلات'],
  ['Mains', 'Plats', 'أطباق رئيسية'],
  ['Sides', 'Accompagnements', 'أطباق جانبية'],
  ['Sweet', 'Desserts', 'حلويات'],
  ['To drink', 'Boissons', 'مشروبات'],
] as const

/** The seller's own menus. Nobody else reads or changes them here. */
export function menus(world: World, app: Hono<Signed>) {
  const kitchens = kitchensOf(world)
  const mine = (did: string) => {
    const kitchen = kitchens.of(did)
    if (!kitchen) throw missing('Menu')
    return kitchen
  }
  const sectionsOf = ({menus: all}: Kitchen) => all.flatMap(({sections}) => sections)

  app.get('/menus', c => {
    const kitchen = kitchens.of(c.get('did'))
    return ok(c, {menus: kitchen?.menus ?? [], unsectioned: kitchen?.loose ?? []})
  })

  app.post('/menus/seed', c => {
    const kitchen = ownKitchen(world, c.get('did'))
    if (!kitchen.menus.length) {
      const sections = FIRST_SECTIONS.map((names, at) => ({
        id: newId('section'),
        name: inLanguageOf(c, names),
        sort_order: at,
        items: [],
      }))
      kitchen.menus.push({id: newId('menu'), name: 'Menu', is_active: true, sections})
    }
    return ok(c, {menu: kitchen.menus[0]})
  })

  app.patch('/menus/modifiers/:id', async c => {
    const body = await jsonBody(c)
    const found = sectionsOf(mine(c.get('did')))
      .flatMap(({items}) => items.flatMap(({modifier_groups}) => modifier_groups))
      .flatMap(({modifiers}) => modifiers)
      .find(({id}) => id === c.req.param('id'))
    if (!found) throw missing('Option')
    found.name = body.textOr('name', found.name)
    found.price_delta_cents = body.number('priceDeltaCents', found.price_delta_cents)
    found.available = body.flag('available', found.available)
    return ok(c, {modifier: found})
  })

  app.post('/menus/sections/:id/items', async c => {
    const section = sectionsOf(mine(c.get('did'))).find(({id}) => id === c.req.param('id'))
    if (!section) throw missing('Section')
    const body = await jsonBody(c)
    const id = newId('dish')
    const dish: Dish = {
      id,
      product_id: `food-${id}`,
      title: body.text('title'),
      description: null,
      price: 0,
      currency: 'MAD',
      image: null,
      prep_time_minutes: null,
      available: true,
      sort_order: section.items.length,
      modifier_groups: [],
    }
    section.items.push(Object.assign(dish, dishChange(body)))
    return ok(c, {item: dish})
  })

  app.patch('/menus/items/:id', async c => {
    const kitchen = mine(c.get('did'))
    const sections = sectionsOf(kitchen)
    const isIt = ({id}: Dish) => id === c.req.param('id')
    const at = sections.find(({items}) => items.some(isIt))
    const dish = (at?.items ?? kitchen.loose).find(isIt)
    if (!dish) throw missing('Dish')
    const body = await jsonBody(c)
    const to = body.textOr('sectionId', at?.id)
    const other = sections.find(({id}) => id === to)
    if (to && !other) throw missing('Section')
    Object.assign(dish, dishChange(body))
    if (other && other !== at) {
      if (at) at.items = at.items.filter(one => one !== dish)
      else kitchen.loose = kitchen.loose.filter(one => one !== dish)
      other.items.push(dish)
    }
    return ok(c, {item: {...dish, section_id: other?.id}})
  })

  app.patch('/menus/:id', async c => {
    const menu = mine(c.get('did')).menus.find(({id}) => id === c.req.param('id'))
    if (!menu) throw missing('Menu')
    const body = await jsonBody(c)
    menu.name = body.textOr('name', menu.name)
    menu.is_active = body.flag('isActive', menu.is_active)
    return ok(c, {menu})
  })
}

/** Whoever saves settings or begins a menu has a kitchen. */
export function ownKitchen(world: World, sellerDid: string): Kitchen {
  const kitchens = kitchensOf(world)
  const found = kitchens.of(sellerDid)
  if (found) return found
  const {handle = sellerDid} = world.accounts.get(sellerDid) ?? {}
  const {market} = world
  // Who had a shop before cooks under the name of the restaurant.
  const restaurant = studioOf(world)
    .of(sellerDid)
    .find(({vertical}) => vertical === 'restaurant')
  const its = restaurant && market.storeOf(sellerDid, restaurant.id)
  const store = its ?? market.storeOf(sellerDid)
  const [name] = handle.split('.')
  const made: Kitchen = {
    sellerDid,
    projectId: its && restaurant?.id,
    handle: name,
    name: store?.storeName ?? name,
    logo: store?.logoUrl ?? null,
    // It cooks where its settings say, which need not be where the shop is.
    address: '',
    settings: newSettings(),
    menus: [],
    loose: [],
  }
  kitchens.all.push(made)
  return made
}

function dishChange(body: Fields): Partial<Dish> {
  const {all} = body
  const has = (name: string) => all[name] !== undefined
  return {
    ...(has('title') && {title: body.text('title')}),
    ...(has('description') && {description: body.textOr('description', null)}),
    ...(has('price') && {price: body.number('price')}),
    ...(has('currency') && {currency: body.text('currency')}),
    ...(has('image') && {image: body.textOr('image', null)}),
    ...(has('prepTimeMinutes') && {
      prep_time_minutes: body.has('prepTimeMinutes') ? body.number('prepTimeMinutes') : null,
    }),
    ...(has('available') && {available: body.flag('available')}),
    ...(has('position') && {sort_order: body.number('position')}),
    ...(has('modifierGroups') && {modifier_groups: body.list('modifierGroups').map(groupOf)}),
  }
}

/** Groups and options keep the ids that they come with. */
function groupOf(value: unknown): Group {
  const {id = newId('group'), name, min, max, required, modifiers} = value as Group
  return {
    id,
    name: String(name),
    min: Number(min),
    max: Number(max),
    required: Boolean(required),
    modifiers: (modifiers as unknown as Record<string, unknown>[]).map(option => ({
      id: String(option.id ?? newId('option')),
      name: String(option.name),
      price_delta_cents: Number(option.priceDeltaCents ?? option.price_delta_cents ?? 0),
      available: option.available !== false,
    })),
  }
}
