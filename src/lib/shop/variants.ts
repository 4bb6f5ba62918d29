import {leadingNumber} from '@/lib/numbers/read'
import type {VariantInput} from '@/lib/shop/api/products'
import type {ProductVariant} from '@/lib/trade/api/types'
import {deriveListPrice, deriveSellerTake} from '@/lib/trade/list-price'
import {UNCOUNTED} from './stock'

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

const takeOf = ({price}: ProductVariant, currency: string | undefined) =>
  price ? deriveSellerTake(price, currency) : undefined
const stockOf = ({stock}: ProductVariant) => stock ?? UNCOUNTED

export const rowOf = (variant: ProductVariant, currency: string | undefined): VariantRow => ({
  ...variant,
  label: variant.label || labelOf(variant.optionValues),
  price: takeOf(variant, currency),
  stock: stockOf(variant),
  sku: variant.sku ?? '',
})

/**
 * The rows as the backend takes them, in place of all that it has. A price that was left alone keeps its cents,
 * and nothing is free. A stock that was left alone is the one of `now`: some may have been sold since `before`.
 */
export const inputOf = (
  rows: VariantRow[],
  before: readonly ProductVariant[],
  now: readonly ProductVariant[],
  currency: string | undefined,
): VariantInput[] =>
  rows.map(row => {
    const [known, current] = [before, now].map(all => all.find(({id}) => id === row.id))
    const isPriceKept = known && takeOf(known, currency) === row.price
    const price = isPriceKept ? known.price : row.price && deriveListPrice(row.price, currency)
    const isStockKept = known && current && stockOf(known) === row.stock
    return {...row, price: price || null, stock: isStockKept ? stockOf(current) : row.stock}
  })

/** A whole number of pieces. */
export const typedStock = (text: string) => Math.trunc(leadingNumber(text) ?? UNCOUNTED)

/** How many can be bought of all forms together; nothing where none is on sale. */
export function stockIn(rows: readonly VariantRow[]): number | undefined {
  const stocks = rows.flatMap(({isActive, stock}) => (isActive ? stock : []))
  if (!stocks.length) return
  return stocks.includes(UNCOUNTED) ? Infinity : stocks.reduce((sum, stock) => sum + stock)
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
