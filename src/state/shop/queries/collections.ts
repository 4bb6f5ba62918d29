import {
  addToCollection,
  createCollection,
  deleteCollection,
  removeFromCollection,
  updateCollection,
} from '@/lib/shop/api/collections'
import {getCollectionProducts, getSellerCollections} from '@/lib/shop/api/store'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {useNewSince, useSureCreation} from '@/state/trade/queries/sure'

const {sellerCollections, collectionProducts} = COMMERCE_QUERY_KEYS

export const useSellerCollectionsQuery = (seller: string) =>
  useCommerceQuery([sellerCollections, seller], () => getSellerCollections(seller), {
    staleTime: 300_000,
    enabled: seller,
  })

export const useCollectionProductsQuery = (id: string) =>
  useCommerceQuery([collectionProducts, id], () => getCollectionProducts(id), {
    staleTime: 300_000,
    enabled: id,
  })

export const useCreateCollectionMutation = () =>
  useCommerceMutation(createCollection, [sellerCollections])

/** For the form that makes a collection of this seller. */
export function useSureCreateCollectionMutation(seller: string) {
  const isNew = useNewSince(useSellerCollectionsQuery(seller).data)
  const {mutateAsync: change} = useUpdateCollectionMutation()
  return useSureCreation(
    'collection',
    useCreateCollectionMutation(),
    async ({name}, sentAt) =>
      (await getSellerCollections(seller)).find(one => one.name === name && isNew(one, sentAt)),
    async ({id}, collection) => {
      await change({id, ...collection})
    },
    [sellerCollections],
  )
}

export const useUpdateCollectionMutation = () =>
  useCommerceMutation(updateCollection, [sellerCollections])

export const useDeleteCollectionMutation = () =>
  useCommerceMutation(deleteCollection, [sellerCollections, collectionProducts])

export const useAddToCollectionMutation = () =>
  useCommerceMutation(addToCollection, [sellerCollections, collectionProducts])

export const useRemoveFromCollectionMutation = () =>
  useCommerceMutation(removeFromCollection, [sellerCollections, collectionProducts])
