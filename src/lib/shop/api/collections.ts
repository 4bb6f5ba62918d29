import {apiCall, idInPath} from '@/lib/api/mirvak/request'
import {COMMERCE} from '@/lib/trade/api/request'
import type {Collection} from '@/lib/trade/api/types'

/** What a seller changes in the collections of the store, which `store.ts` reads. */
const PATH = `${COMMERCE}/collections`
const place = (id: string) => `${PATH}/${idInPath(id)}`

export const createCollection = (collection: {name: string}) => apiCall('POST', PATH, collection)

export const updateCollection = ({id, ...changes}: Partial<Collection> & {id: string}) =>
  apiCall('PATCH', place(id), changes)

export const deleteCollection = (id: string) => apiCall('DELETE', place(id))

interface Member {
  collectionId: string
  productId: string
}

export const addToCollection = ({collectionId, productId}: Member) =>
  apiCall('POST', `${place(collectionId)}/products`, {productId})

export const removeFromCollection = ({collectionId, productId}: Member) =>
  apiCall('DELETE', `${place(collectionId)}/products/${idInPath(productId)}`)
