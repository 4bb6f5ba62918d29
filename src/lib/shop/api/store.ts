import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {readRows} from '@/lib/api/mirvak/rows'
import {COMMERCE, formQuery, idInPath} from '@/lib/trade/api/request'
import type {Category, Collection, ShopCity, StoreProfile} from '@/lib/trade/api/types'
import {readProducts} from './products'

const PATH = `${COMMERCE}/store`

/** Somebody without a store has one without a name. */
export async function getStoreProfile(did: string, client = getMirvakApiClient()) {
  return unwrap(await client.getOpen<StoreProfile>(`${PATH}/${idInPath(did)}`)) ?? {}
}

/** The store of a business project, which only its owner asks for; nothing when it has none. */
export async function getProjectStore(
  _did: string,
  projectId: string,
  client = getMirvakApiClient(),
) {
  return unwrap(await client.get<StoreProfile>(formQuery(PATH, {projectId}))) ?? null
}

export type StoreInput = Partial<StoreProfile> & {projectId?: string}

export async function updateStoreProfile(input: StoreInput, client = getMirvakApiClient()) {
  return unwrap(await client.put<StoreProfile>(PATH, input)) ?? {}
}

export interface StripeAccountStatus {
  connected: boolean
  onboardingComplete: boolean
}

export async function getStripeAccountStatus(
  client = getMirvakApiClient(),
): Promise<StripeAccountStatus> {
  const reply = unwrap(await client.get<Partial<StripeAccountStatus>>(`${COMMERCE}/stripe/status`))
  return {
    connected: reply?.connected === true,
    onboardingComplete: reply?.onboardingComplete === true,
  }
}

/** Where the card processor asks a seller who they are. */
export async function getStripeOnboardingUrl(client = getMirvakApiClient()) {
  return unwrap(await client.post<{url: string}>(`${COMMERCE}/stripe/onboarding`))
}

/** What a seller pays the platform for. */
export interface SellerSubscription {
  plan?: string
}

export async function getMySubscription(client = getMirvakApiClient()) {
  return unwrap(await client.get<SellerSubscription>(`${COMMERCE}/subscription`)) ?? {}
}

export async function getCategories(client = getMirvakApiClient()) {
  const reply = await client.getOpen(`${COMMERCE}/categories`)
  return readRows<Category>(unwrap(reply) ?? [], ['id', 'slug', 'name'])
}

/** The cities that have shops. */
export async function getCities(client = getMirvakApiClient()) {
  return readRows<ShopCity>(unwrap(await client.getOpen(`${COMMERCE}/cities`)) ?? [], ['name'])
}

const COLLECTIONS = `${COMMERCE}/collections`

export async function getSellerCollections(seller: string, client = getMirvakApiClient()) {
  const reply = await client.getOpen(formQuery(COLLECTIONS, {seller}))
  return readRows<Collection>(unwrap(reply) ?? [], ['id', 'name'])
}

export async function getCollectionProducts(id: string, client = getMirvakApiClient()) {
  return readProducts(unwrap(await client.getOpen(`${COLLECTIONS}/${idInPath(id)}/products`)))
}
