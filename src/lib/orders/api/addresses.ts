import {rows} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'
import {COMMERCE} from '@/lib/trade/api/request'
import {readSavedAddress, type ShippingAddress} from '@/lib/trade/api/types'

const PATH = `${COMMERCE}/addresses`
const place = (id: string) => `${PATH}/${idInPath(id)}`

export async function getSavedAddresses(client = getMirvakApiClient()) {
  return unwrap(await client.get(PATH), rows(readSavedAddress))
}

type AddressInput = ShippingAddress & {label?: string; isDefault?: boolean}

interface NewAddress extends AddressInput {
  /** One for each intent, so that a second try saves no second one: see `createKeyed`. */
  requestKey?: string
}

export async function createAddress(input: NewAddress, client = getMirvakApiClient()) {
  return unwrap(await client.post(PATH, input), readSavedAddress)
}

export async function updateAddress(
  {id, ...changes}: Partial<AddressInput> & {id: string},
  client = getMirvakApiClient(),
) {
  return unwrap(await client.patch(place(id), changes), readSavedAddress)
}

export async function deleteAddress(id: string, client = getMirvakApiClient()): Promise<void> {
  unwrap(await client.delete(place(id)))
}
