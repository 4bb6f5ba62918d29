import {flag, having, need, or, orNone, row, rows, some, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {orNothing} from '@/lib/api/mirvak/missing'
import {formQuery, idInPath} from '@/lib/api/mirvak/request'
import {COMMERCE} from '@/lib/trade/api/request'
import type {StoreProfile} from '@/lib/trade/api/types'
import {readCategory, readCollection, readShopCity, readStoreProfile} from '@/lib/trade/api/types'
import {ensureImagesArr} from './products'

const PATH = `${COMMERCE}/store`

/** Somebody without a store has one without a name. */
export async function getStoreProfile(did: string, client = getMirvakApiClient()) {
  const reply = await orNothing(client.getOpen(`${PATH}/${idInPath(did)}`))
  return unwrap(reply, orNone(readStoreProfile)) ?? {}
}

/** The store of a business project, which only its owner asks for; nothing when it has none. */
export async function getProjectStore(
  _did: string,
  projectId: string,
  client = getMirvakApiClient(),
) {
  const reply = await orNothing(client.get(formQuery(PATH, {projectId})))
  return unwrap(reply, orNone(readStoreProfile)) ?? null
}

export type StoreInput = Partial<StoreProfile> & {projectId?: string}

export async function updateStoreProfile(input: StoreInput, client = getMirvakApiClient()) {
  return unwrap(await client.put(PATH, input)) ?? {}
}

interface StripeAccountStatus {
  connected: boolean
  onboardingComplete: boolean
}

const readStripeAccountStatus = row<StripeAccountStatus>({
  connected: or(flag, false),
  onboardingComplete: or(flag, false),
})

export async function getStripeAccountStatus(
  client = getMirvakApiClient(),
): Promise<StripeAccountStatus> {
  const reply = unwrap(await client.get(`${COMMERCE}/stripe/status`), some(readStripeAccountStatus))
  return {
    connected: reply?.connected === true,
    onboardingComplete: reply?.onboardingComplete === true,
  }
}

/** Where the card processor asks a seller who they are. */
export async function getStripeOnboardingUrl(client = getMirvakApiClient()) {
  return unwrap(await client.post(`${COMMERCE}/stripe/onboarding`), having({url: need(text)}))
}

/** What a seller pays the platform for. */
interface SellerSubscription {
  plan?: string
}

const readSellerSubscription = row<SellerSubscription>({plan: text})

export async function getMySubscription(client = getMirvakApiClient()) {
  return unwrap(await client.get(`${COMMERCE}/subscription`), orNone(readSellerSubscription)) ?? {}
}

export async function getCategories(client = getMirvakApiClient()) {
  const reply = await client.getOpen(`${COMMERCE}/categories`)
  return unwrap(reply, rows(readCategory))
}

/** The cities that have shops. */
export async function getCities(client = getMirvakApiClient()) {
  return unwrap(await client.getOpen(`${COMMERCE}/cities`), rows(readShopCity))
}

const COLLECTIONS = `${COMMERCE}/collections`

export async function getSellerCollections(seller: string, client = getMirvakApiClient()) {
  const reply = await client.getOpen(formQuery(COLLECTIONS, {seller}))
  return unwrap(reply, rows(readCollection))
}

export async function getCollectionProducts(id: string, client = getMirvakApiClient()) {
  return ensureImagesArr(unwrap(await client.getOpen(`${COLLECTIONS}/${idInPath(id)}/products`)))
}
