import {useState} from 'react'
import {
  deleteDigitalAsset,
  type FileToSell,
  listDigitalAssets,
  uploadDigitalAsset,
} from '@/lib/trade/api/uploads'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {useNewSince, useSureMutation} from '@/state/trade/queries/sure'

const keyOf = (productId: string) => ['commerce-digital-assets', productId]

/** What buyers of a digital product download. */
export const useDigitalAssetsQuery = (productId: string) =>
  useCommerceQuery(keyOf(productId), () => listDigitalAssets(productId), {
    staleTime: 60_000,
    enabled: productId,
  })

export const attachFileToProduct = (productId: string, {uri, mimeType, fileName}: FileToSell) =>
  uploadDigitalAsset(productId, {uri, mimeType, fileName})

/** Where the answer was lost, a file of that name is there which the list didn’t have: it is not added once more. */
export function useAttachDigitalAssetMutation(productId: string) {
  const [made, setMade] = useState(0)
  const isNew = useNewSince(useDigitalAssetsQuery(productId).data, made)
  const attach = useCommerceMutation(
    (file: FileToSell) => attachFileToProduct(productId, file),
    [keyOf(productId)],
    {waits: true},
  )
  const {mutateAsync} = useSureMutation(
    attach,
    async ({fileName, size}) =>
      (await listDigitalAssets(productId)).some(
        // One that was corrected has the same name, and another size.
        one => one.fileName === fileName && (!size || !one.size || one.size === size) && isNew(one),
      ),
    [keyOf(productId)],
  )
  return async (file: FileToSell) => {
    const answer = await mutateAsync(file)
    setMade(made + 1)
    return answer
  }
}

export const useRemoveDigitalAssetMutation = (productId: string) =>
  useCommerceMutation(
    /** `force` also takes it from those who bought it. */
    ({assetId, force}: {assetId: string; force: boolean}) =>
      deleteDigitalAsset(productId, assetId, {force}),
    [keyOf(productId)],
  )
