import type {FoodItem, FoodModifier, FoodModifierGroup} from './records'

/** A group as the menu editor holds it: what is new has no id yet. */
export type FoodGroupInput = Omit<FoodModifierGroup, 'id' | 'modifiers'> & {
  id?: string
  modifiers: (Omit<FoodModifier, 'id'> & {id?: string})[]
}

/** With their ids the options in somebody's basket stay good. */
export const groupBody = ({id, name, min, max, required, modifiers}: FoodGroupInput) => ({
  ...(id && {id}),
  name,
  min,
  max,
  required,
  modifiers: modifiers.map(({id: own, name: title, price_delta_cents, available}) => ({
    ...(own && {id: own}),
    name: title,
    priceDeltaCents: price_delta_cents,
    available,
  })),
})

export type FoodItemInput = Partial<Omit<FoodItem, 'id' | 'product_id' | 'modifier_groups'>> & {
  modifier_groups?: FoodGroupInput[]
}

const BODY = {
  title: 'title',
  description: 'description',
  price: 'price',
  currency: 'currency',
  image: 'image',
  prep_time_minutes: 'prepTimeMinutes',
  available: 'available',
  sort_order: 'position',
  section_id: 'sectionId',
} satisfies {[Field in keyof FoodItemInput]?: string}

/** Only what is set goes out; a field that is null is emptied. */
export function itemBody(input: FoodItemInput): Record<string, unknown> {
  const fields = Object.entries(BODY) as [keyof typeof BODY, string][]
  const set = fields.filter(([field]) => input[field] !== undefined)
  return {
    ...Object.fromEntries(set.map(([field, name]) => [name, input[field]])),
    ...(input.modifier_groups && {modifierGroups: input.modifier_groups.map(groupBody)}),
  }
}
