import {
  deleteDigitalAsset,
  type FileToSell,
  listDigitalAssets,
  uploadDigitalAsset,
} from '@/lib/trade/api/uploads'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'

const keyOf = (productId: string) => ['commerce-digital-assets', productId]

/** What buyers of a digital product download. */
export const useDigitalAssetsQuery = (productId: string) =>
  useCommerceQuery(keyOf(productId), () => listDigitalAssets(productId), {
    staleTime: 60_000,
    enabled: productId,
  })

export const attachFileToProduct = (productId: string, {uri, mimeType, fileName}: FileToSell) =>
  uploadDigitalAsset(productId, {uri, mimeType, fileName})

export const useAttachDigitalAssetMutation = (productId: string) =>
  useCommerceMutation(
    (file: FileToSell) => attachFileToProduct(productId, file),
    [keyOf(productId)],
  )

export const useRemoveDigitalAssetMutation = (productId: string) =>
  useCommerceMutation(
    /** `force` also takes it from those who bought it. */
    ({assetId, force}: {assetId: string; force: boolean}) =>
      deleteDigitalAsset(productId, assetId, {force}),
    [keyOf(productId)],
  )
