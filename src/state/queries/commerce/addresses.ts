import {
  createAddress,
  deleteAddress,
  getSavedAddresses,
  updateAddress,
} from '@/lib/api/mirvak/commerce/addresses'
import {useCommerceMutation, useCommerceQuery} from './hooks'
import {COMMERCE_QUERY_KEYS} from './keys'

const {savedAddresses} = COMMERCE_QUERY_KEYS

export const useSavedAddressesQuery = () =>
  useCommerceQuery([savedAddresses], getSavedAddresses, {staleTime: 60_000, isOwn: true})

export const useCreateAddressMutation = () => useCommerceMutation(createAddress, [savedAddresses])

/** Takes what changed. An empty text empties a field. */
export const useUpdateAddressMutation = () => useCommerceMutation(updateAddress, [savedAddresses])

export const useDeleteAddressMutation = () => useCommerceMutation(deleteAddress, [savedAddresses])
