import {
  anything,
  id,
  list,
  need,
  number,
  or,
  orNone,
  type Read,
  row,
  text,
} from '@/atproto/lexicon/read'
import {isRecord} from '@/base/values'
import {getMirvakApiClient, promised, unwrap} from '@/lib/api/mirvak/client'
import {formQuery, idInPath, ifSet} from '@/lib/api/mirvak/request'
import {firstOf, readWire, type Wire} from '@/lib/api/mirvak/wire'
import {COMMERCE} from '@/lib/trade/api/request'

const PATH = `${COMMERCE}/playbooks`

/** A ready-made business: its services with prices and durations, and its rooms. */
export interface Playbook {
  key?: string
  title?: string
  tagline?: string
  vertical?: string
  defaultCurrency?: string
  services?: {
    key?: string
    title?: string
    price?: number
    durationMinutes?: number
    bookingUnit?: string
    capacity?: number
    checkInTime?: string
    checkOutTime?: string
    confirmationMode?: string
  }[]
  resources?: {key?: string; kind?: string; skills?: string[]}[]
}

const readPlaybook = row<Playbook>({
  key: text,
  title: text,
  tagline: text,
  vertical: text,
  defaultCurrency: text,
  services: list(
    row({
      key: text,
      title: text,
      price: number,
      durationMinutes: number,
      bookingUnit: text,
      capacity: number,
      checkInTime: text,
      checkOutTime: text,
      confirmationMode: text,
    }),
  ),
  resources: list(row({key: text, kind: text, skills: list(text)})),
})

export async function listPlaybooks(vertical?: string, client = getMirvakApiClient()) {
  return (
    unwrap(await client.get(formQuery(PATH, ifSet({vertical}))), orNone(list(readPlaybook))) ?? []
  )
}

/** Those that fit best come first. */
export async function suggestPlaybooks(q: string, client = getMirvakApiClient()) {
  return (
    unwrap(await client.get(formQuery(`${PATH}/suggest`, {q})), orNone(list(readPlaybook))) ?? []
  )
}

export async function getPlaybook(key: string, client = getMirvakApiClient()) {
  return unwrap(await client.get(`${PATH}/${idInPath(key)}`), readPlaybook)
}

/** The server makes services, rooms and a store of it, one after the other. */
const APPLY_MS = 60_000

export interface PlaybookInput {
  playbookKey: string
  ownerTimezone?: string
  currencyOverride?: string
  projectId?: string
  shopName?: string
  description?: string
  country?: string
}

export async function applyPlaybook(input: PlaybookInput, client = getMirvakApiClient()) {
  const {playbookKey, ownerTimezone, currencyOverride, projectId, shopName} = input
  const body = {
    playbook_key: playbookKey,
    ...ifSet({
      owner_timezone: ownerTimezone,
      currency_override: currencyOverride,
      project_id: projectId,
      shop_name: shopName,
      description: input.description,
      country: input.country,
    }),
  }
  return readApplied(
    unwrap(await client.postLong(`${PATH}/apply`, body, APPLY_MS), orNone(readWire)) ?? {},
  )
}

/** What to do with one service of the playbook, or a new one to make like it. */
export type PlaybookItem =
  | {key: string; remove: true}
  | {key: string; take: number}
  | {key: string; title: string; capacity: number; take: number}
  | {
      key: string
      kind: 'service'
      title: string
      capacity: number
      take: number
      like: string
    }

/** One room of a stay: kept as it is, renamed, or added. */
export type PlaybookSlot =
  | {key: string}
  | {key: string; name: string; skills: string[]}
  | {name: string; kind: 'room'; skills: string[]}

/** The owner's own prices, rooms and rules for a playbook, as the backend writes them. */
export interface PlaybookRequest {
  playbook_key: string
  project_id: string
  shop_name: string
  /** The amounts are what the owner receives. */
  price_mode: 'take'
  items: PlaybookItem[]
  booking_policy: {
    confirmation_mode: 'auto' | 'manual'
    check_in_time?: string
    check_out_time?: string
  }
  owner_timezone?: string
  currency?: string
  description?: string
  country?: string
  city?: string
  team_slots?: PlaybookSlot[]
}

type Failed = {failed?: unknown}

const readFailed = row<Failed>({failed: anything})

/** What stands in the store after it, and what could not be made. */
export interface PlaybookResult {
  inventory?: {rooms?: unknown; services?: unknown}
  ledger?: {
    inventory?: {rooms?: unknown; services?: unknown}
    services?: Failed
    resources?: Failed
    products?: Failed
  }
}

const readPlaybookResult = row<PlaybookResult>({
  inventory: row({rooms: anything, services: anything}),
  ledger: row({
    inventory: row({rooms: anything, services: anything}),
    services: readFailed,
    resources: readFailed,
    products: readFailed,
  }),
})

export async function applyPlaybookSetup(body: PlaybookRequest, client = getMirvakApiClient()) {
  const answer = await client.postLong(`${PATH}/apply`, body, APPLY_MS)
  return promised(readPlaybookResult)(unwrap(answer) ?? answer)
}

interface MadeService {
  id: string
  title: string
  durationMinutes: number
  price: number
  currency: string
  emoji?: string
}

const readService = row<MadeService>({
  id: need(id),
  title: or(text, ''),
  durationMinutes: or(number, 0),
  price: or(number, 0),
  currency: or(text, ''),
  emoji: text,
})

const readMadeService: Read<MadeService> = value => {
  if (!isRecord(value)) return
  const {duration_minutes, ...service} = value
  return readService({...service, durationMinutes: duration_minutes})
}

/** The answer mixes both ways of writing names. */
function readApplied(data: Wire) {
  const word = (...names: string[]) => text(firstOf(data, ...names))
  const count = (name: string) => number(data[name])
  const all = <Item>(name: string, read: Read<Item>) => list(read)(data[name]) ?? []
  return {
    playbookKey: word('playbookKey', 'playbook_key'),
    createdServiceIds: all('createdServiceIds', id),
    createdResourceIds: all('createdResourceIds', id),
    createdProductIds: all('createdProductIds', id),
    skippedServices: count('skippedServices') ?? 0,
    skippedResources: count('skippedResources') ?? 0,
    madeChanges: Boolean(data.madeChanges),
    playbookTitle: word('playbook_title'),
    playbookIcon: word('playbook_icon'),
    playbookVertical: word('playbook_vertical'),
    tagline: word('tagline'),
    ownerName: word('owner_name') ?? null,
    currency: word('currency'),
    services: all('services', readMadeService),
    weeklyHours: all('weekly_hours', anything),
    bookingLink: word('booking_link') ?? null,
    storeLink: word('store_link') ?? null,
    createdServicesCount: count('created_services_count'),
    createdResourcesCount: count('created_resources_count'),
  }
}
