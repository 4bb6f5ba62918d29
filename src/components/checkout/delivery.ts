import {useQueryClient} from '@tanstack/react-query'
import {createTyped} from '@/base/account-scope'
import {
  type AddressDraft,
  draftOf,
  EMPTY_ADDRESS,
  shippingAddressOf,
} from '@/components/address-form/rules'
import type {SavedAddress, ShippingAddress} from '@/lib/api/mirvak/commerce/types'
import {useGeolocation} from '@/state/device/geolocation'
import {useCreateAddressMutation, useSavedAddressesQuery} from '@/state/queries/commerce/addresses'
import {COMMERCE_QUERY_KEYS} from '@/state/queries/commerce/keys'

/** Where orders go when nobody says otherwise. */
export const defaultAddressOf = (addresses: SavedAddress[]): SavedAddress | undefined =>
  addresses.find(({isDefault}) => isDefault) ?? addresses[0]

/** The address as an order takes it. */
export const savedToShipping = ({
  name,
  line1,
  line2,
  city,
  state,
  postalCode,
  country,
  phone,
}: SavedAddress): ShippingAddress => ({
  ...{name, line1, line2, city, state, postalCode, country, phone},
})

interface Typed {
  /** A saved address that was picked; null for the one that is typed. */
  picked?: string | null
  draft: AddressDraft
  /** Whether the typed address is kept for later orders, once somebody has said so. */
  saves?: boolean
}

const typed = createTyped<Typed>(() => ({draft: EMPTY_ADDRESS}))

export const forgetTypedAddress = () => typed.set({draft: EMPTY_ADDRESS})

const NO_ADDRESSES: SavedAddress[] = []

export type Delivery = ReturnType<typeof useDelivery>

/**
 * Where an order goes: to a saved address, the default one at first, or to one that the buyer types. What
 * was typed stays until an order has taken it, wherever the buyer goes meanwhile.
 */
export function useDelivery() {
  const queryClient = useQueryClient()
  const {countryCode = ''} = useGeolocation()
  const {data: addresses = NO_ADDRESSES, isLoading} = useSavedAddressesQuery()
  const {mutateAsync: create} = useCreateAddressMutation()
  const {picked, draft, saves = !addresses.length} = typed.useValue()

  const saved =
    picked === null
      ? undefined
      : (addresses.find(({id}) => id === picked) ?? defaultAddressOf(addresses))
  const address: AddressDraft = saved
    ? draftOf(saved)
    : {...draft, country: draft.country || countryCode.toUpperCase()}

  return {
    isLoading,
    addresses,
    /** The saved address in use; none while the buyer types one. */
    saved,
    address,
    saves,
    pick: ({id}: SavedAddress) => typed.set(now => ({...now, picked: id})),
    typeNew: () => typed.set(now => ({...now, picked: null})),
    /** A saved address that is changed here is another one from then on. */
    change: (change: Partial<AddressDraft>) =>
      typed.set(now => {
        const before = now.picked === null ? now.draft : {...address, label: '', isDefault: false}
        const country = before.country || address.country
        return {...now, picked: null, draft: {...before, country, ...change}}
      }),
    setSaves: (saves: boolean) => typed.set(now => ({...now, saves})),
    /** Keeps the typed address if the buyer wants it. That it can't be kept stops no order. */
    async save(label?: string) {
      if (saved || !saves) return
      const isDefault = !addresses.length
      try {
        const kept = await create({...shippingAddressOf(address), ...(label && {label}), isDefault})
        queryClient.setQueryData<SavedAddress[]>(
          [COMMERCE_QUERY_KEYS.savedAddresses],
          (now = []) => (now.some(({id}) => id === kept.id) ? now : [...now, kept]),
        )
        typed.set(now => ({...now, picked: kept.id}))
      } catch {}
    },
  }
}
