import {useQueryClient} from '@tanstack/react-query'
import {createTyped} from '@/base/account-scope'
import {
  type AddressDraft,
  addressProblems,
  type BuyerDetails,
  contactProblems,
  draftOf,
  EMPTY_ADDRESS,
  isAddressComplete,
  shippingAddressOf,
} from '@/lib/orders/address'
import {contactOnly} from '@/lib/orders/own-contact'
import {phoneOfAccount} from '@/lib/strings/phone-number'
import type {SavedAddress, ShippingAddress} from '@/lib/trade/api/types'
import {whileSignedIn} from '@/state/cache/toggle'
import {useGeolocation} from '@/state/device/geolocation'
import {keepTyped} from '@/state/kept-typed'
import {
  useSavedAddressesQuery,
  useSureCreateAddressMutation,
} from '@/state/orders/queries/addresses'
import {useCurrentAccountProfile} from '@/state/people/useCurrentAccountProfile'
import {useSession} from '@/state/session'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'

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
  name,
  line1,
  line2,
  city,
  state,
  postalCode,
  country,
  phone,
})

interface Typed {
  /** A saved address that was picked; null for the one that is typed. */
  picked?: string | null
  draft: Partial<AddressDraft>
  /** Whether the typed address is kept for later orders, once somebody has said so. */
  saves?: boolean
}

const typed = createTyped<Typed>(() => ({draft: {}}))
keepTyped('address', typed, {
  // An empty draft would stand before the one that was kept.
  isWorthKeeping: (entry, name) => name !== 'draft' || Object.keys(Object(entry)).length > 0,
})

export const forgetTypedAddress = () => typed.set({draft: {}})

/** The next order goes there. What is half typed stays for another one. */
export const pickAddress = ({id}: SavedAddress) => typed.set(now => ({...now, picked: id}))

const NO_ADDRESSES: SavedAddress[] = []

/** What a first address need not ask, since its buyer has told it before. */
function useKnown(): Partial<AddressDraft> {
  const {displayName: name = ''} = useCurrentAccountProfile() ?? {}
  const phone = phoneOfAccount(useSession().currentAccount?.email) ?? ''
  return {name, phone}
}

export type Delivery = ReturnType<typeof useDelivery>

/**
 * What an order says of its buyer, as far as its things need it: a saved address, the default one at first, or
 * one that the buyer types. What was typed stays until an order has taken it, wherever the buyer goes meanwhile.
 */
export function useDelivery(details: BuyerDetails) {
  const queryClient = useQueryClient()
  const {countryCode = ''} = useGeolocation()
  const {data, isLoading, refetch} = useSavedAddressesQuery()
  const addresses = data ?? NO_ADDRESSES
  const {mutateAsync: create} = useSureCreateAddressMutation()
  const {picked, draft, ...rest} = typed.useValue()
  // As long as nobody knows the others, a new one would become the default.
  const saves = !!data && (rest.saves ?? !addresses.length)
  const known = useKnown()
  const {currentAccount} = useSession()

  const saved =
    picked === null
      ? undefined
      : (addresses.find(({id}) => id === picked) ?? defaultAddressOf(addresses))
  const address: AddressDraft = saved
    ? draftOf(saved)
    : {
        ...EMPTY_ADDRESS,
        ...(!addresses.length && known),
        ...draft,
        country: draft.country || countryCode.toUpperCase(),
      }

  const told = shippingAddressOf(address)
  const name = known.name || saved?.name || currentAccount?.handle || ''
  const isSent = details === 'address'
  return {
    details,
    /** The saved addresses are still on their way. */
    isLoading: details !== 'name' && isLoading,
    addresses,
    /** Asks for the saved addresses again, where they could not be loaded. */
    retry: data || isLoading ? undefined : () => void refetch(),
    /** The saved address in use; none while the buyer types one. */
    saved,
    address,
    /** All that the order tells of them: what they fetch themselves asks nobody where they live. */
    told: isSent ? told : details === 'contact' ? contactOnly(told) : {name},
    problems: isSent
      ? addressProblems(address)
      : details === 'contact'
        ? contactProblems(address)
        : {},
    isComplete: isSent
      ? isAddressComplete(address)
      : details === 'name' || !Object.keys(contactProblems(address)).length,
    saves,
    pick: pickAddress,
    typeNew: () => typed.set(now => ({...now, picked: null})),
    /** A saved address that is changed here is another one from then on. */
    change: (change: Partial<AddressDraft>) =>
      typed.set(now => {
        const isSaved = saved && now.picked !== null
        const before = isSaved ? {...address, label: '', isDefault: false} : now.draft
        const country = before.country || address.country
        return {...now, picked: null, draft: {...before, country, ...change}}
      }),
    setSaves: (saves: boolean) => typed.set(now => ({...now, saves})),
    /**
     * Keeps the typed address if the buyer wants it. That it can't be kept stops no order. It gives false once
     * another account is there, in whose name nothing of this may be ordered.
     */
    async save(label?: string): Promise<boolean> {
      if (!isSent || saved || !saves) return true
      const isCurrent = whileSignedIn()
      const isDefault = !addresses.length
      // Where the answer is lost, the list may show it before its buyer has corrected it.
      typed.set({draft: address, picked: null, saves})
      try {
        const kept = await create({...shippingAddressOf(address), ...(label && {label}), isDefault})
        if (!isCurrent()) return false
        queryClient.setQueryData<SavedAddress[]>(
          [COMMERCE_QUERY_KEYS.savedAddresses],
          (now = []) => [...now.filter(({id}) => id !== kept.id), kept],
        )
        typed.set(now => ({...now, picked: kept.id, saves: rest.saves}))
      } catch {}
      return isCurrent()
    },
  }
}
