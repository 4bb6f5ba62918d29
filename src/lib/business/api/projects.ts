import {
  anything,
  date,
  flag,
  having,
  id,
  list,
  need,
  number,
  or,
  price,
  row,
  text,
} from '@/atproto/lexicon/read'
import {promised} from '@/lib/api/mirvak/client'
import {apiCall, idInPath} from '@/lib/api/mirvak/request'
import {readRows} from '@/lib/api/mirvak/rows'
import type {StoreInput} from '@/lib/shop/api/store'
import {COMMERCE} from '@/lib/trade/api/request'

export type Vertical =
  | 'salon'
  | 'spa'
  | 'ecommerce'
  | 'restaurant'
  | 'stay'
  | 'freelancer'
  | 'creator'
  | 'trades'
  | 'automotive'
  | 'other'
  | (string & {})

export type Capability =
  'commerce' | 'services-booking' | 'link-in-bio' | 'newsletter' | 'seo' | 'blog' | (string & {})

export interface ProjectSettings {
  /** The project's site shows the owner's posts. Of one account, at most one does. */
  postsOnWeb?: boolean
  postsOnWebSince?: string
  /** Record keys of posts that are kept off the site. */
  postsHidden?: string[]
  /** What kind of place a stay is, such as "riad". */
  placeKind?: string
  /** A business of one's own making has a menu. */
  menu?: boolean
}

const readProjectSettings = row<ProjectSettings>({
  postsOnWeb: flag,
  postsOnWebSince: text,
  postsHidden: list(text),
  placeKind: text,
  menu: flag,
})

/** One of the account's businesses. */
export interface Project {
  id: string
  title: string
  description?: string
  vertical: Vertical | null
  /** An older one can lack the list. */
  capabilities?: Capability[]
  type?: string
  status?: string
  publicUrl?: string
  /** "first": it holds the store that the account has had from the start, which the Shop seat shows. */
  store: {kind?: 'first' | 'project' | (string & {})} | null
  settings: ProjectSettings
  thumbnailUrl?: string
  behaviorSignals?: unknown
  updatedAt?: string
  /** Chats with the assistant that are kept with it. */
  conversations?: {id: string; title?: string}[]
}

const readProject = row<Project>({
  id: need(id),
  title: or(text, ''),
  description: text,
  vertical: or(text, null),
  capabilities: list(text),
  type: text,
  status: text,
  publicUrl: text,
  store: or(having({kind: text}), null),
  settings: or(readProjectSettings, {}),
  thumbnailUrl: text,
  behaviorSignals: anything,
  updatedAt: date,
  conversations: list(row({id: need(id), title: text})),
})

const PATH = '/api/v1/studio/projects'
const place = (id: string) => `${PATH}/${idInPath(id)}`

const oneProject = promised(readProject)

export async function getProjects(): Promise<Project[]> {
  return readRows((await apiCall('GET', PATH)) ?? [], readProject)
}

/** The one that the backend counts as current. */
export async function getMyProject(): Promise<Project | null> {
  return readProject(await apiCall('GET', `${PATH}/me`)) ?? null
}

export const getProject = async (id: string) => oneProject(await apiCall('GET', place(id)))

export interface NewProject {
  title: string
  description?: string
  vertical?: Vertical
  capabilities?: Capability[]
  /** One for each intent: with the same one, the backend makes no second project. */
  requestKey: string
}

export const createProject = async (input: NewProject) =>
  oneProject(await apiCall('POST', PATH, input))

/** Of the settings, too, only those that change. */
export type ProjectChanges = Partial<
  Pick<Project, 'title' | 'description' | 'vertical' | 'capabilities' | 'thumbnailUrl' | 'settings'>
>

export const updateProject = async (id: string, changes: ProjectChanges) =>
  oneProject(await apiCall('PUT', place(id), changes))

export async function deleteProject(id: string): Promise<void> {
  await apiCall('DELETE', place(id))
}

/** Of the current project. */
export const setVertical = (vertical: Vertical) =>
  apiCall('PUT', `${PATH}/me/vertical`, {vertical}).then(promised(having({vertical: need(text)})))

export interface CapabilitySwitch {
  enable?: Capability[]
  disable?: Capability[]
}

export const toggleCapabilities = (id: string, change: CapabilitySwitch) =>
  apiCall('POST', `${place(id)}/capabilities`, change).then(
    promised(having({capabilities: or(list(text), []), type: text})),
  )

export interface Signal {
  signal: string
  value: unknown
  metadata?: unknown
}

/** Notes how the owner uses the project. */
export const recordSignal = (id: string, {signal, value, metadata}: Signal) =>
  apiCall('POST', `${place(id)}/signals`, {signal, value, metadata}).then(
    promised(having({signals: anything})),
  )

export async function addConversationToProject(id: string, conversationId: string): Promise<void> {
  await apiCall('POST', `${place(id)}/conversations`, {conversationId})
}

/** Lets this project's site show the owner's posts, in place of any other's. */
export async function choosePostsSite(id: string): Promise<Project> {
  const postsOnWebSince = new Date().toISOString()
  const chosen = await updateProject(id, {settings: {postsOnWeb: true, postsOnWebSince}})
  const others = await getProjects().catch(() => [])
  await Promise.allSettled(
    others
      .filter(other => other.id !== id && other.settings.postsOnWeb)
      .map(other => stopPostsSite(other.id)),
  )
  return chosen
}

export const stopPostsSite = (id: string) => updateProject(id, {settings: {postsOnWeb: false}})

export async function saveProject(id: string, changes: ProjectChanges): Promise<void> {
  await updateProject(id, changes)
}

/** Without a name it is called as the project is. One that is there already counts as made. */
export async function makeProjectStore(projectId: string, storeName?: string): Promise<void> {
  await apiCall('POST', `${COMMERCE}/store`, {projectId, storeName: storeName || undefined})
}

export type ProjectStoreChanges = Omit<StoreInput, 'projectId'>

export async function saveProjectStore(id: string, changes: ProjectStoreChanges): Promise<void> {
  await apiCall('PUT', `${COMMERCE}/store`, {...changes, projectId: id})
}

/** One kind of room of a stay. */
export interface RoomType {
  /** The night service that it is. */
  serviceId: string
  title: string
  guests: number
  /** How many rooms of the kind there are. */
  rooms: number
  /** What the owner gets a night, and what a guest pays. */
  take: number
  price: number
  /** Without one, that in which its owner prices things. */
  currency?: string
  photos: string[]
}

const readRoomType = row<RoomType>({
  serviceId: need(id),
  title: or(text, ''),
  guests: or(number, 1),
  rooms: or(number, 1),
  take: or(price, 0),
  price: or(price, 0),
  currency: text,
  photos: or(list(text), []),
})

export type RoomTypeInput = Omit<RoomType, 'serviceId' | 'price'>

const rooms = (projectId: string) => `${place(projectId)}/room-types`

export async function getRoomTypes(projectId: string): Promise<RoomType[]> {
  const rows = (await apiCall('GET', rooms(projectId))) ?? []
  return readRows(rows, readRoomType).map(row => ({
    ...row,
    photos: Array.isArray(row.photos) ? row.photos : [],
  }))
}

export async function addRoomType(
  projectId: string,
  input: RoomTypeInput & {requestKey?: string},
): Promise<void> {
  await apiCall('POST', rooms(projectId), input)
}

export async function changeRoomType(
  projectId: string,
  serviceId: string,
  input: Partial<RoomTypeInput>,
): Promise<void> {
  await apiCall('PUT', `${rooms(projectId)}/${idInPath(serviceId)}`, input)
}

export async function removeRoomType(projectId: string, serviceId: string): Promise<void> {
  await apiCall('DELETE', `${rooms(projectId)}/${idInPath(serviceId)}`)
}

export interface BookingPolicy {
  /** "auto": a booking is sure at once. */
  confirmationMode: 'auto' | 'manual'
  /** "15:00:00"; stays have both. */
  checkInTime?: string | null
  checkOutTime?: string | null
}

const readBookingPolicy = row<BookingPolicy>({
  confirmationMode: or(text, 'auto'),
  checkInTime: text,
  checkOutTime: text,
})

const policy = (projectId: string) => `${place(projectId)}/booking-policy`

export const getBookingPolicy = (projectId: string) =>
  apiCall('GET', policy(projectId)).then(promised(readBookingPolicy))

export async function saveBookingPolicy(
  projectId: string,
  input: Partial<BookingPolicy>,
): Promise<void> {
  await apiCall('PUT', policy(projectId), input)
}
