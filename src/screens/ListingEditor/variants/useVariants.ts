import {useState} from 'react'
import {useProductVariantsQuery} from '@/state/queries/commerce/products'
import {inputOf, rowOf, type VariantRow} from './rules'

/** The variants of a saved product while they are edited. They are saved with the product. */
export function useVariants(productId: string) {
  const {data, error, isFetching, refetch} = useProductVariantsQuery(productId)
  const [edited, setEdited] = useState<VariantRow[]>()
  // All rows are saved together, so nobody edits such as may have changed meanwhile.
  const isLoading = !edited && isFetching
  return {
    rows: isLoading ? undefined : (edited ?? data?.map(rowOf)),
    error: isLoading ? null : error,
    retry: () => void refetch(),
    isDirty: edited !== undefined,
    change: setEdited,
    /** Nothing when they are as they were. */
    toSave: () => edited && inputOf(edited, data ?? []),
  }
}

export type Variants = ReturnType<typeof useVariants>
