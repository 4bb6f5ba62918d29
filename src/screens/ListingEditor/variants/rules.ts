import type {VariantInput} from '@/lib/api/mirvak/commerce/products'
import type {ProductVariant} from '@/lib/api/mirvak/commerce/types'
import {deriveListPrice, deriveSellerTake} from '@/lib/constants'
import {latinDigits, readNumber} from '@/lib/numbers/read'

/** Nobody counts how many there are. */
export const UNLIMITED = -1

/** One of the forms in which a thing can be had, while its seller edits it. */
export interface VariantRow {
  /** A new one has none yet. */
  id?: string
  label: string
  isActive: boolean
  /** What the seller wants to get; without it, as much as for the product. */
  price?: number
  stock: number
  sku: string
  optionValues: ProductVariant['optionValues']
}

const labelOf = (values: ProductVariant['optionValues']) =>
  values.map(({value}) => value).join(' · ')

const takeOf = ({price}: ProductVariant) => (price ? deriveSellerTake(price) : undefined)

export const rowOf = (variant: ProductVariant): VariantRow => ({
  ...variant,
  label: variant.label || labelOf(variant.optionValues),
  price: takeOf(variant),
  stock: variant.stock ?? UNLIMITED,
  sku: variant.sku ?? '',
})

/** The rows as the backend takes them. A price that was left alone keeps its cents; nothing is free. */
export const inputOf = (rows: VariantRow[], before: readonly ProductVariant[]): VariantInput[] =>
  rows.map(row => {
    const known = before.find(({id}) => id === row.id)
    const isKept = known && takeOf(known) === row.price
    const price = isKept ? known.price : row.price && deriveListPrice(row.price)
    return {...row, price: price || null}
  })

/** The number that a text begins with: 12,5 and ١٢٫٥ are 12.5, and so is the half-typed "12.5 ". */
export function typedPrice(text: string): number | undefined {
  const [digits = ''] = /^[\d.,\s]*\d/.exec(latinDigits(text).trim()) ?? []
  return readNumber(digits)
}

export function typedStock(text: string): number {
  const stock = Number.parseInt(latinDigits(text), 10)
  return stock >= 0 ? stock : UNLIMITED
}

/** What buyers choose between, such as size and colour, in its order. */
export const optionNames = (rows: readonly VariantRow[]) => [
  ...new Set(rows.flatMap(({optionValues}) => optionValues.map(({optionName}) => optionName))),
]

const same = (one: string, other: string) => one.toLowerCase() === other.toLowerCase()

/** A new row with a value for each option; nothing when there is such a row already. */
export function addVariant(
  rows: VariantRow[],
  optionValues: ProductVariant['optionValues'],
): VariantRow[] | undefined {
  const isThere = rows.some(row =>
    optionValues.every(({optionName, value}) =>
      row.optionValues.some(one => one.optionName === optionName && same(one.value, value)),
    ),
  )
  if (isThere) return
  const added = {label: labelOf(optionValues), isActive: true, stock: 1, sku: '', optionValues}
  return [...rows, added]
}
