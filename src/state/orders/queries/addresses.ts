import {createKeyed} from '@/lib/api/mirvak/request'
import {
  createAddress,
  deleteAddress,
  getSavedAddresses,
  updateAddress,
} from '@/lib/orders/api/addresses'
import {keepIntent} from '@/state/kept-intents'
import {
  useCommerceMutation,
  useCommerceQuery,
  useSettlingMutation,
} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {useSureMutation} from '@/state/trade/queries/sure'

const {savedAddresses} = COMMERCE_QUERY_KEYS

export const useSavedAddressesQuery = () =>
  useCommerceQuery([savedAddresses], getSavedAddresses, {staleTime: 60_000, isOwn: true})

const keep = keepIntent('address')
/** The first one is the default. After a lost answer it may be in the list, and is none the less the same. */
const create = createKeyed(createAddress, ({isDefault: _, ...wish}: {isDefault?: boolean}) =>
  keep(wish),
)

/** Whoever corrects an address after a lost answer sees that the first one is there. */
export const useCreateAddressMutation = () => useSettlingMutation(create, () => [savedAddresses])

/** Takes what changed. An empty text empties a field. */
export const useUpdateAddressMutation = () => useCommerceMutation(updateAddress, [savedAddresses])

export const useDeleteAddressMutation = () => useCommerceMutation(deleteAddress, [savedAddresses])

export const useSureDeleteAddressMutation = () =>
  useSureMutation(
    useDeleteAddressMutation(),
    async deleted => !(await getSavedAddresses()).some(({id}) => id === deleted),
    [savedAddresses],
  )
