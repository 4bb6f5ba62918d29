import {createKeyed} from '@/lib/api/mirvak/request'
import {
  createAddress,
  deleteAddress,
  getSavedAddresses,
  updateAddress,
} from '@/lib/orders/api/addresses'
import {keepIntent} from '@/state/kept-intents'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {useNewSince, useSureCreation, useSureMutation} from '@/state/trade/queries/sure'

const {savedAddresses} = COMMERCE_QUERY_KEYS

export const savedAddressesOptions = {
  queryKey: [savedAddresses],
  queryFn: () => getSavedAddresses(),
  staleTime: 60_000,
}

export function useSavedAddressesQuery() {
  const {queryKey, queryFn, staleTime} = savedAddressesOptions
  return useCommerceQuery(queryKey, queryFn, {staleTime, isOwn: true})
}

const keep = keepIntent('address')
/** The first one is the default. After a lost answer it may be in the list, and is none the less the same. */
const create = createKeyed(createAddress, ({isDefault: _, ...wish}: {isDefault?: boolean}) =>
  keep(wish),
)

export const useCreateAddressMutation = () => useCommerceMutation(create, [savedAddresses])

const NO_MORE = {line2: '', state: '', postalCode: '', label: ''}

/** For the forms that add one. */
export function useSureCreateAddressMutation() {
  const isNew = useNewSince(useSavedAddressesQuery().data)
  const {mutateAsync: change} = useUpdateAddressMutation()
  return useSureCreation(
    'new address',
    useCreateAddressMutation(),
    create.looks(async ({line1}, sentAt?: number) =>
      (await getSavedAddresses()).find(one => one.line1 === line1 && isNew(one, sentAt)),
    ),
    // One of them has to be the default: none can only lose that.
    ({id}, {isDefault, ...wish}) =>
      change({id, ...NO_MORE, ...wish, ...(isDefault && {isDefault})}),
    [savedAddresses],
  )
}

/** Takes what changed. An empty text empties a field. */
export const useUpdateAddressMutation = () => useCommerceMutation(updateAddress, [savedAddresses])

export const useDeleteAddressMutation = () => useCommerceMutation(deleteAddress, [savedAddresses])

export const useSureDeleteAddressMutation = () =>
  useSureMutation(
    useDeleteAddressMutation(),
    async deleted => !(await getSavedAddresses()).some(({id}) => id === deleted),
    [savedAddresses],
  )
