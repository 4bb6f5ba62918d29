/*
 * Lists, makes, changes and archives the resources of a seller, and manages which services each
 * can perform. Answers pass through `resourceToCamel`; what is written passes through
 * `resourceToSnake`, which is bound to the names in `WRITTEN`. Calls go through a client that can
 * be handed in, except the list for one service, which uses `publicGet`. The one piece of shared
 * state is `knownResources`, which `createResource` adds to and which lasts as long as the module
 * is loaded.
 */
import {flag, id as idOf, list, number, orNone, type Read, text} from '@/atproto/lexicon/read'
import {isRecord} from '@/base/values'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {publicGet} from '@/lib/api/mirvak/public'
import {formQuery, idInPath, ifSet, plainIdInPath} from '@/lib/api/mirvak/request'
import {readWire, toWire, type Wire} from '@/lib/api/mirvak/wire'
import {COMMERCE} from '@/lib/trade/api/request'

const PATH = `${COMMERCE}/resources`
/**
 * Exported because the paths of hours and exceptions are built on it too, so a change here moves
 * those as well.
 */
export const resourcePlace = (id: string) => `${PATH}/${plainIdInPath(id)}`

/** Somebody, or something, that a booking takes up. */
export interface Resource {
  id: string
  sellerDid: string
  projectId?: string
  /** Team members are "staff". */
  kind: string
  name: string
  avatarUrl?: string
  bio?: string
  email?: string
  phone?: string
  timezone?: string
  color?: string
  isActive?: boolean
  sortOrder?: number
  linkedDid?: string
  staffDid: string | null
  createdAt?: string
  updatedAt?: string
}

/**
 * The names that may be sent. `ResourceInput` is derived from this list, so a name added here
 * becomes part of the type and of the body at once. `id`, `sellerDid` and the two dates are left
 * out and can't be written. Without `as const` the names would be plain strings and the type would
 * lose its fields.
 */
const WRITTEN = [
  'projectId',
  'kind',
  'name',
  'avatarUrl',
  'bio',
  'email',
  'phone',
  'timezone',
  'color',
  'isActive',
  'sortOrder',
  'linkedDid',
  'staffDid',
] as const

/**
 * Null is allowed for every field, even where `Resource` itself has none, so that an input can
 * name a field and give it no value.
 */
export type ResourceInput = {[Name in (typeof WRITTEN)[number]]?: Resource[Name] | null}

/**
 * A missing id, seller, kind or name becomes an empty text, `staffDid` becomes null, and the other
 * fields stay undefined. No record is refused here.
 */
export function resourceToCamel(wire: Wire): Resource {
  // Generic, so that the reader handed in settles the type of each field.
  const value = <T>(read: Read<T>, name: string) => read(wire[name])
  return {
    id: value(idOf, 'id') ?? '',
    sellerDid: value(text, 'seller_did') ?? '',
    projectId: value(idOf, 'project_id'),
    kind: value(text, 'kind') ?? '',
    name: value(text, 'name') ?? '',
    avatarUrl: value(text, 'avatar_url'),
    bio: value(text, 'bio'),
    email: value(text, 'email'),
    phone: value(text, 'phone'),
    timezone: value(text, 'timezone'),
    color: value(text, 'color'),
    isActive: value(flag, 'is_active'),
    sortOrder: value(number, 'sort_order'),
    linkedDid: value(text, 'linked_did'),
    staffDid: value(text, 'staff_did') ?? null,
    createdAt: value(text, 'created_at'),
    updatedAt: value(text, 'updated_at'),
  }
}

export const resourceToSnake = (input: ResourceInput): Wire => toWire(input, WRITTEN)

/**
 * Takes any value: what is no list gives an empty one, and entries that are no records are passed
 * over.
 */
const readResources = (rows: unknown): Resource[] =>
  Array.isArray(rows) ? rows.filter(isRecord).map(resourceToCamel) : []

export interface ResourceFilters {
  projectId?: string
  kind?: string
  includeInactive?: boolean
  sellerDid?: string
}

export async function listResources(
  {projectId, kind, includeInactive, sellerDid}: ResourceFilters = {},
  client = getMirvakApiClient(),
): Promise<Resource[]> {
  // The names are those of the query: two in snake_case, but `sellerDid` in camelCase.
  const query = ifSet({
    project_id: projectId,
    kind,
    include_inactive: includeInactive,
    sellerDid,
  })
  return readResources(unwrap(await client.get(formQuery(PATH, query))))
}

export async function getResource(id: string, client = getMirvakApiClient()): Promise<Resource> {
  return resourceToCamel(unwrap(await client.get(resourcePlace(id)), readWire))
}

/** Who or what a service can be booked with. Everybody may ask. */
export async function listResourcesForService(serviceId: string): Promise<Resource[]> {
  const path = `${COMMERCE}/services/${idInPath(serviceId)}/resources`
  // `publicGet` gives the whole body, hence `.data`; the other calls here leave that to `unwrap`.
  return readResources((await publicGet(path, {failure: 'Failed to load resources'})).data)
}

/** The rooms and people of whose making this phone was told. */
export const knownResources = new Set<string>()

/** `requestKey` is one for each intent: see `createKeyed`. */
export async function createResource(
  {requestKey, ...input}: ResourceInput & {requestKey?: string},
  client = getMirvakApiClient(),
): Promise<Resource> {
  // The key is split from the input beforehand, since `resourceToSnake` knows only the names in
  // `WRITTEN`, and is added back in camelCase. An undefined or empty key adds no field, as
  // spreading it yields nothing.
  const body = {...resourceToSnake(input), ...(requestKey && {requestKey})}
  const resource = resourceToCamel(unwrap(await client.post(PATH, body), readWire))
  // Can only come after the answer, which brings the id. If the request throws, nothing is added.
  knownResources.add(resource.id)
  return resource
}

export async function updateResource(
  id: string,
  input: ResourceInput,
  client = getMirvakApiClient(),
): Promise<Resource> {
  return resourceToCamel(
    unwrap(await client.patch(resourcePlace(id), resourceToSnake(input)), readWire),
  )
}

/**
 * Archiving is a DELETE on the resource itself; no field such as `isActive` is sent for it.
 */
export async function archiveResource(id: string, client = getMirvakApiClient()): Promise<void> {
  unwrap(await client.delete(resourcePlace(id)))
}

/** The ids of the services that it can perform. */
export async function listResourceSkills(
  id: string,
  client = getMirvakApiClient(),
): Promise<string[]> {
  // An answer without a list of skills counts as a resource with no skills.
  return unwrap(await client.get(`${resourcePlace(id)}/skills`), orNone(list(text))) ?? []
}

export async function addResourceSkill(
  id: string,
  serviceId: string,
  client = getMirvakApiClient(),
): Promise<void> {
  // Adding names the service in the body, while removing names it in the path.
  unwrap(await client.post(`${resourcePlace(id)}/skills`, {service_id: serviceId}))
}

export async function removeResourceSkill(
  id: string,
  serviceId: string,
  client = getMirvakApiClient(),
): Promise<void> {
  unwrap(await client.delete(`${resourcePlace(id)}/skills/${idInPath(serviceId)}`))
}
