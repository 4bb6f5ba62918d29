import {
  bulkUpdateCategory,
  bulkUpdateLabels,
  bulkUpdatePrices,
  bulkUpdateStatus,
  bulkUpdateStock,
  getProductLabels,
  setProductLabels,
  suggestLabels,
} from '@/lib/shop/api/labels'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'

const {productLabels, labelSuggestions, sellerProducts, lowStockProducts} = COMMERCE_QUERY_KEYS

/**
 * For a shop that labels its things, and changes many at once; the app has no page for it. So are all of
 * this module.
 */
export const useProductLabelsQuery = (productId: string) =>
  useCommerceQuery([productLabels, productId], () => getProductLabels(productId), {
    enabled: productId,
  })

export const useSetProductLabelsMutation = () =>
  useCommerceMutation(setProductLabels, ({productId}) => [[productLabels, productId]])

export const useLabelSuggestionsQuery = (text: string) =>
  useCommerceQuery([labelSuggestions, text], () => suggestLabels(text), {
    staleTime: 60_000,
    enabled: text,
  })

export const useBulkUpdateStatusMutation = () =>
  useCommerceMutation(bulkUpdateStatus, [sellerProducts])

export const useBulkUpdatePricesMutation = () =>
  useCommerceMutation(bulkUpdatePrices, [sellerProducts])

export const useBulkUpdateStockMutation = () =>
  useCommerceMutation(bulkUpdateStock, [sellerProducts, lowStockProducts])

export const useBulkUpdateCategoryMutation = () =>
  useCommerceMutation(bulkUpdateCategory, [sellerProducts])

export const useBulkUpdateLabelsMutation = () =>
  useCommerceMutation(bulkUpdateLabels, [sellerProducts, productLabels])
