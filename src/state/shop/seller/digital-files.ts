import {
  deleteDigitalAsset,
  type FileToSell,
  listDigitalAssets,
  uploadDigitalAsset,
} from '@/lib/trade/api/uploads'
import {
  useCommerceMutation,
  useCommerceQuery,
  useSettlingMutation,
} from '@/state/trade/queries/hooks'
import {surelyMade} from '@/state/trade/queries/sure'

const keyOf = (productId: string) => ['commerce-digital-assets', productId]

/** What buyers of a digital product download. */
export const useDigitalAssetsQuery = (productId: string) =>
  useCommerceQuery(keyOf(productId), () => listDigitalAssets(productId), {
    staleTime: 60_000,
    enabled: productId,
  })

export const attachFileToProduct = (productId: string, {uri, mimeType, fileName}: FileToSell) =>
  uploadDigitalAsset(productId, {uri, mimeType, fileName})

type Attached = Awaited<ReturnType<typeof attachFileToProduct>>

/** Where the answer was lost, a file of that name is there which the list didn’t have. */
export function useAttachDigitalAssetMutation(productId: string) {
  const {data: before} = useDigitalAssetsQuery(productId)
  return useSettlingMutation(
    (file: FileToSell) =>
      surelyMade<Attached, Attached>(
        () => attachFileToProduct(productId, file),
        async () =>
          before &&
          (await listDigitalAssets(productId)).find(
            one => one.fileName === file.fileName && !before.some(({id}) => id === one.id),
          ),
      ),
    () => [keyOf(productId)],
  )
}

export const useRemoveDigitalAssetMutation = (productId: string) =>
  useCommerceMutation(
    /** `force` also takes it from those who bought it. */
    ({assetId, force}: {assetId: string; force: boolean}) =>
      deleteDigitalAsset(productId, assetId, {force}),
    [keyOf(productId)],
  )
