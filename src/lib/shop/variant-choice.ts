import type {ProductVariant} from '@/lib/trade/api/types'

interface ProductOption {
  name: string
  values: {value: string}[]
}

/** The chosen value of each option; an empty text is no choice. */
export type Choices = ReadonlyMap<string, string>

/** What can be chosen, in the order of the variants. Nothing where none of them is on sale. */
export function optionsOf(variants: ProductVariant[]): ProductOption[] {
  const options = new Map<string, Set<string>>()
  if (!variants.some(({isActive}) => isActive)) return []
  for (const {optionName, value} of variants.flatMap(({optionValues}) => optionValues)) {
    options.set(optionName, (options.get(optionName) ?? new Set()).add(value))
  }
  return [...options].map(([name, values]) => ({
    name,
    values: [...values].map(value => ({value})),
  }))
}

const has = ({optionValues}: ProductVariant, name: string, value: string) =>
  optionValues.some(one => one.optionName === name && one.value === value)

/** Variants that can be had and go with these choices. */
const fitting = (variants: ProductVariant[], choices: Choices) =>
  variants.filter(
    variant =>
      variant.isActive &&
      variant.stock !== 0 &&
      [...choices].every(([name, value]) => !value || has(variant, name, value)),
  )

/** Whether a value can be had together with what is chosen of the other options. */
export const isAvailable = (
  variants: ProductVariant[],
  choices: Choices,
  name: string,
  value: string,
) => fitting(variants, new Map(choices).set(name, value)).length > 0

/** The variant that is meant once every option is chosen. */
export function chosenVariant(
  variants: ProductVariant[],
  options: ProductOption[],
  choices: Choices,
): ProductVariant | undefined {
  if (!options.length || options.some(({name}) => !choices.get(name))) return
  return variants.find(
    variant =>
      variant.isActive && options.every(({name}) => has(variant, name, choices.get(name)!)),
  )
}

export const isSoldOut = (variants: ProductVariant[]) => !fitting(variants, new Map()).length
