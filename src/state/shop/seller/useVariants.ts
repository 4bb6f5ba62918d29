import {createTyped} from '@/base/account-scope'
import {renewVariants} from '@/lib/shop/api/products'
import {inputOf, rowOf, stockIn, type VariantRow} from '@/lib/shop/variants'
import type {ProductVariant} from '@/lib/trade/api/types'
import {keepTyped} from '@/state/kept-typed'
import {useProductVariantsQuery} from '@/state/shop/queries/products'

interface Edited {
  rows: VariantRow[]
  /** As they were before the first change. */
  before: ProductVariant[]
}

/** By product. */
const editing = createTyped<{[productId: string]: Edited | undefined}>(() => ({}))
keepTyped('variants', editing, {isWorthKeeping: () => true})

/** The variants of a saved product while they are edited. They are saved with the product. */
export function useVariants(productId: string, currency: string | undefined) {
  const {data, error, isFetching, refetch} = useProductVariantsQuery(productId)
  const edited = editing.useValue(all => all[productId])
  const setEdited = (next: (now?: Edited) => Edited | undefined) =>
    editing.set(all => ({...all, [productId]: next(all[productId])}))
  // All rows are saved together, so nobody edits such as may have changed meanwhile.
  const isLoading = !edited && isFetching
  const rows = isLoading ? undefined : (edited?.rows ?? data?.map(one => rowOf(one, currency)))
  return {
    rows,
    /** Of all that are on sale; nothing where the product's own stock counts. */
    stock: rows && stockIn(rows),
    error: isLoading ? null : error,
    retry: () => void refetch(),
    isDirty: edited !== undefined,
    change: (next: VariantRow[]) =>
      setEdited(now => ({rows: next, before: now?.before ?? data ?? []})),
    discard: () => setEdited(() => undefined),
    /** Nothing when they are as they were. */
    toSave: async () => {
      if (!edited) return
      const {rows: wanted, before} = edited
      return inputOf(wanted, before, await renewVariants(productId, before), currency)
    },
  }
}

export type Variants = ReturnType<typeof useVariants>
