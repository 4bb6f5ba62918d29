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

type Named = Pick<VariantRow, 'id' | 'optionValues'> & {label?: string}

const nameOf = ({label = '', optionValues}: Named) => labelOf(optionValues) || label

/** The same choice: by its id, or by what it is called where the backend has given it another one. */
function twinOf<Row extends Named>(one: Named, all: readonly Row[]) {
  const name = nameOf(one)
  return all.find(({id}) => id === one.id) ?? all.find(other => name && nameOf(other) === name)
}

/**
 * The rows as the backend takes them, in place of all that it has. What the seller left alone since `before` is as
 * `now` says: some were sold, or changed and added by another phone. A price keeps its cents, and nothing is free.
 */
export function inputOf(
  rows: VariantRow[],
  before: readonly ProductVariant[],
  now: readonly ProductVariant[],
  currency: string | undefined,
): VariantInput[] {
  const priced = (row: VariantRow) => (row.price && deriveListPrice(row.price, currency)) || null
  const kept = now.flatMap(current => {
    const known = twinOf(current, before)
    const row = twinOf(current, rows)
    // Only here was it taken away.
    if (!row && known) return []
    const stands = rowOf(current, currency)
    const was = known ? rowOf(known, currency) : stands
    const {isActive, price, stock, sku} = row ?? stands
    return {
      ...stands,
      isActive: isActive === was.isActive ? stands.isActive : isActive,
      price: row && price !== was.price ? priced(row) : current.price || null,
      stock: stock === was.stock ? stands.stock : stock,
      sku: sku === was.sku ? stands.sku : sku,
    }
  })
  const added = rows.filter(row => !row.id && !twinOf(row, now))
  return [...kept, ...added.map(row => ({...row, price: priced(row)}))]
}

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
