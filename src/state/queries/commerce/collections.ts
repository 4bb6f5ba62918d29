import {
  addToCollection,
  createCollection,
  deleteCollection,
  removeFromCollection,
  updateCollection,
} from '@/lib/api/mirvak/commerce/collections'
import {getCollectionProducts, getSellerCollections} from '@/lib/api/mirvak/commerce/store'
import {useCommerceMutation, useCommerceQuery} from './hooks'
import {COMMERCE_QUERY_KEYS} from './keys'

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

export const useUpdateCollectionMutation = () =>
  useCommerceMutation(updateCollection, [sellerCollections])

export const useDeleteCollectionMutation = () =>
  useCommerceMutation(deleteCollection, [sellerCollections])

export const useAddToCollectionMutation = () =>
  useCommerceMutation(addToCollection, [sellerCollections, collectionProducts])

export const useRemoveFromCollectionMutation = () =>
  useCommerceMutation(removeFromCollection, [sellerCollections, collectionProducts])
