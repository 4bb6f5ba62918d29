import {id, text} from '@/atproto/lexicon/read'
import {isRecord} from '@/base/values'
import {publicGet} from '@/lib/api/mirvak/public'
import {formQuery, ifSet} from '@/lib/api/mirvak/request'
import type {Wire} from '@/lib/api/mirvak/wire'
import {readServices, type Service} from './record'

/** What everybody sees of those who can be booked. */
const PATH = '/api/storefront'

/** A store that somebody works in. */
export interface StaffStoreServices {
  storeDid: string
  storeName: string | null
  storeHandle: string | null
  /** Under which they can be booked there. */
  resourceId: string
  resourceName: string | null
  resourceAvatarUrl: string | null
  resourceColor: string | null
  services: Service[]
}

const dataOf = ({data}: Wire): Wire => (isRecord(data) ? data : {})

export async function listPublicStaffServices(
  staffDid: string,
): Promise<{stores: StaffStoreServices[]}> {
  const path = formQuery(`${PATH}/staff-services`, {staffDid})
  const {stores} = dataOf(await publicGet(path, {failure: 'Failed to load staff services'}))
  const rows = Array.isArray(stores) ? stores.filter(isRecord) : []
  return {
    stores: rows.map(store => {
      const word = (name: string) => text(store[name]) ?? null
      return {
        storeDid: text(store.store_did) ?? '',
        storeName: word('store_name'),
        storeHandle: word('store_handle'),
        resourceId: id(store.resource_id) ?? '',
        resourceName: word('resource_name'),
        resourceAvatarUrl: word('resource_avatar_url'),
        resourceColor: word('resource_color'),
        services: readServices(store.services),
      }
    }),
  }
}

export async function listPublicServicesForSeller(
  sellerDid: string,
  {publishOnly, limit}: {publishOnly?: boolean; limit?: number} = {},
): Promise<{services: Service[]}> {
  const path = formQuery(`${PATH}/services`, {
    seller: sellerDid,
    status: 'active',
    ...ifSet({publish: publishOnly, limit}),
  })
  const {data} = await publicGet(path, {failure: 'Failed to load services'})
  return {services: readServices(data)}
}

export interface BookableSummary {
  hasService: boolean
  hasAvailability: boolean
}

export async function getBookableSummary(did: string): Promise<BookableSummary> {
  const path = formQuery(`${PATH}/bookable-summary`, {did})
  const data = dataOf(await publicGet(path, {failure: 'Failed to load bookable summary'}))
  return {hasService: Boolean(data.hasService), hasAvailability: Boolean(data.hasAvailability)}
}
