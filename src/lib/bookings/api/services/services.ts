/*
 * Searches, lists, reads and changes services, and finds the ones that posts announce. The records
 * themselves are left to `toCamel` for one service, which throws on a bad one, and to
 * `readServices` for many, which drops it. Pages keep the cursor that comes beside the data.
 * Look-ups by post are gathered for each client in `lookUps` and end in one bulk request. Creating
 * and updating share `bodyOf`, which joins the snake_case fields with a few that stay in
 * camelCase.
 */
import {having, number} from '@/atproto/lexicon/read'
import {createGather} from '@/base/gather'
import {isRecord} from '@/base/values'
import {
  type ApiEnvelope,
  getMirvakApiClient,
  type MirvakApiClient,
  replyOf,
  unwrap,
} from '@/lib/api/mirvak/client'
import {publicGet} from '@/lib/api/mirvak/public'
import {formQuery, idInPath, ifSet} from '@/lib/api/mirvak/request'
import {readWire, type Wire} from '@/lib/api/mirvak/wire'
import type {PostLink} from '@/lib/shop/api/products'
import {COMMERCE} from '@/lib/trade/api/request'
import {readServices, type Service, type ServiceInput, toCamel, toSnake} from './record'

const PATH = `${COMMERCE}/services`
/**
 * Also the base for the post, archive and restore paths of a service.
 */
const place = (id: string) => `${PATH}/${idInPath(id)}`

/**
 * `services` can be shorter than the page that the server sent, since broken records are dropped.
 * Its length therefore doesn't tell whether more follow; `cursor` and `hasMore` do, where they are
 * given.
 */
export interface ServicePage {
  services: Service[]
  cursor?: string
  hasMore?: boolean
}

/** Lists of services tell beside `data` how they go on. */
const pageOf = ({data, cursor, hasMore}: ApiEnvelope<unknown>): ServicePage => ({
  services: readServices(data),
  cursor,
  hasMore,
})

export interface ServiceSearch {
  q: string
  category?: string
  minPrice?: number
  maxPrice?: number
  currency?: string
  city?: string
  sort?: string
  limit?: number
  cursor?: string
  bookingUnit?: 'slot' | 'day' | 'night'
  from?: string
  to?: string
  guests?: number
  tz?: string
}

export async function searchServices(
  {q, minPrice, maxPrice, guests, bookingUnit, ...others}: ServiceSearch,
  client = getMirvakApiClient(),
): Promise<ServicePage> {
  // Taken apart by name, so a property that `ServiceSearch` doesn't know isn't put into the query.
  const {category, currency, city, sort, limit, cursor, from, to, tz} = others
  // The order of the spreads sets the order of the parameters. `bookingUnit` is the one that
  // changes its name on the way.
  const path = formQuery(`${PATH}/search?`, {
    q,
    ...ifSet({category}),
    minPrice,
    maxPrice,
    ...ifSet({currency, city, sort, limit, cursor, booking_unit: bookingUnit, from, to}),
    guests,
    ...ifSet({tz}),
  })
  // `pageOf` takes the whole envelope and not just its data, because the cursor stands beside it.
  return pageOf(await client.getOpen(path))
}

export interface ServiceFilters {
  sellerDid?: string
  projectId?: string
  status?: Service['status']
  includeArchived?: boolean
  page?: number
  limit?: number
  withMine?: boolean
}

/** Without a seller: the services of whoever is signed in. */
export async function listServices(
  {sellerDid, projectId, status, includeArchived, page, limit, withMine}: ServiceFilters = {},
  client = getMirvakApiClient(),
): Promise<ServicePage> {
  // The names that the server expects; `ifSet` works on these, after the renaming.
  const query = {
    seller_did: sellerDid,
    project_id: projectId,
    status,
    include_archived: includeArchived,
    page,
    limit,
    with_mine: withMine,
  }
  return pageOf(await client.get(formQuery(PATH, ifSet(query))))
}

/** What everybody may see of a service, guests too. */
export async function getService(id: string): Promise<Service> {
  const body = await publicGet(place(id), {
    failure: 'Failed to load service',
    statuses: {404: 'Service not found'},
  })
  // Takes a service that is wrapped in `data` as well as one that is the body itself. If it is
  // neither, `toCamel` throws.
  return toCamel(body.data ?? body)
}

/** The same for its seller, who also sees drafts. */
export async function getOwnService(id: string, client = getMirvakApiClient()): Promise<Service> {
  // No reader is given to `unwrap`, as `toCamel` itself refuses what is no service.
  return toCamel(unwrap(await client.get(place(id))))
}

export async function getServicesByPostUriBulk(
  uris: string[],
  client = getMirvakApiClient(),
): Promise<Record<string, Service | null>> {
  // Nothing to ask for, so no request is made.
  if (!uris.length) return {}
  const path = `${PATH}/by-post/bulk`
  // Without a current account the same question goes out by `postNoAuth`, so guests can look up
  // posts too. Both ways read the answer alike.
  const reply = await (client.getCurrentDid()
    ? client.post(path, {uris}).then(replyOf(having({services: readWire})))
    : client.postNoAuth(path, {uris}).then(replyOf(having({services: readWire}))))
  const {services} = unwrap(reply) ?? {}
  // If no usable record of services came, every address below ends up as null.
  const found = isRecord(services) ? services : {}
  // Every address asked for gets a key: if only the first of two is found, the second is null and
  // not absent. Each record is read in a list of its own, so a broken one becomes null without
  // shifting the others. An address given twice makes one key.
  return Object.fromEntries(uris.map(uri => [uri, readServices([found[uri]])[0] ?? null]))
}

const MOST_POSTS = 25
/**
 * One gathering function for each client, so that questions of different clients never share a
 * request. The weak map doesn't keep a client alive that nobody else holds.
 */
const lookUps = new WeakMap<MirvakApiClient, (uri: string) => Promise<Service | null>>()

/** The service that a post announces. Posts that are looked up at the same time share a request. */
export function getServiceByPostUri(uri: string, client = getMirvakApiClient()) {
  // Nothing is awaited between looking and storing, so two calls in a row can't each make a
  // function of their own.
  let lookUp = lookUps.get(client)
  if (!lookUp) {
    lookUp = createGather(MOST_POSTS, async (uris: string[]) => {
      // The same post may be asked for several times at once; the set sends it once, and the
      // function returned below answers each asker by address.
      const services = await getServicesByPostUriBulk([...new Set(uris)], client)
      return (asked: string) => services[asked] ?? null
    })
    lookUps.set(client, lookUp)
  }
  return lookUp(uri)
}

export async function linkServicePost(
  id: string,
  {postUri, postCid}: PostLink,
  client = getMirvakApiClient(),
): Promise<void> {
  unwrap(await client.post(`${place(id)}/post`, {post_uri: postUri, post_cid: postCid}))
}

/** How many services the account has. */
export async function getServicesSummary(client = getMirvakApiClient()) {
  // Only `total` is asked of the answer.
  return unwrap(await client.get(`${PATH}/summary`), having({total: number}))
}

/** A record can stand for a service that is offered already. */
interface Linked {
  linkedServiceId?: string
  linkedSellerDid?: string
  isAffiliate?: boolean
}

/** With a known `requestKey` it gives what that key has made before. */
export type NewService = ServiceInput & Linked & {requestKey?: string}

/**
 * The four fields taken out here aren't in `WRITTEN`, so `toSnake` wouldn't send them. They go out
 * in camelCase beside the snake_case ones. `isAffiliate` is tested against undefined and not for
 * truth, so that false is sent too.
 */
const bodyOf = ({
  requestKey,
  linkedServiceId,
  linkedSellerDid,
  isAffiliate,
  ...input
}: NewService): Wire => ({
  ...toSnake(input),
  ...ifSet({requestKey, linkedServiceId, linkedSellerDid}),
  ...(isAffiliate !== undefined && {isAffiliate}),
})

export async function createService(
  input: NewService,
  client = getMirvakApiClient(),
): Promise<Service> {
  return toCamel(unwrap(await client.post(PATH, bodyOf(input))))
}

/**
 * The input type has no `requestKey`: that belongs to creating, though both use the same body.
 */
export async function updateService(
  id: string,
  input: ServiceInput & Linked,
  client = getMirvakApiClient(),
): Promise<Service> {
  return toCamel(unwrap(await client.patch(place(id), bodyOf(input))))
}

/**
 * Sends no status; the path alone says what is to happen, and `restoreService` is its counterpart.
 * Neither returns the service, so a caller who needs its new state has to fetch it.
 */
export async function archiveService(id: string, client = getMirvakApiClient()): Promise<void> {
  unwrap(await client.post(`${place(id)}/archive`, {}))
}

export async function restoreService(id: string, client = getMirvakApiClient()): Promise<void> {
  unwrap(await client.post(`${place(id)}/restore`, {}))
}
