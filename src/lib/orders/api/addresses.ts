import {flag, list, record, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {readRows} from '@/lib/api/mirvak/rows'
import {COMMERCE, idInPath} from '@/lib/trade/api/request'
import type {SavedAddress, ShippingAddress} from '@/lib/trade/api/types'

const PATH = `${COMMERCE}/addresses`
const place = (id: string) => `${PATH}/${idInPath(id)}`

const address = record<SavedAddress>(
  {
    id: text,
    label: text,
    isDefault: flag,
    name: text,
    line1: text,
    line2: text,
    city: text,
    state: text,
    postalCode: text,
    country: text,
    phone: text,
  },
  ['id'],
)

export async function getSavedAddresses(client = getMirvakApiClient()) {
  return readRows<SavedAddress>(list(address)(unwrap(await client.get(PATH)) ?? []), ['id'])
}

export type AddressInput = ShippingAddress & {label?: string; isDefault?: boolean}

interface NewAddress extends AddressInput {
  /** One for each intent, so that a second try saves no second one: see `createKeyed`. */
  requestKey?: string
}

export async function createAddress(input: NewAddress, client = getMirvakApiClient()) {
  return unwrap(await client.post<SavedAddress>(PATH, input))
}

export async function updateAddress(
  {id, ...changes}: Partial<AddressInput> & {id: string},
  client = getMirvakApiClient(),
) {
  return unwrap(await client.patch<SavedAddress>(place(id), changes))
}

export async function deleteAddress(id: string, client = getMirvakApiClient()): Promise<void> {
  unwrap(await client.delete(place(id)))
}
