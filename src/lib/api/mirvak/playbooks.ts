import {getMirvakApiClient, unwrap} from './client'
import {COMMERCE, formQuery, idInPath, ifSet} from './commerce/request'
import {firstOf, isRecord, type Wire} from './wire'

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

export async function listPlaybooks(vertical?: string, client = getMirvakApiClient()) {
  return unwrap(await client.get<Playbook[]>(formQuery(PATH, ifSet({vertical})))) ?? []
}

/** Those that fit best come first. */
export async function suggestPlaybooks(q: string, client = getMirvakApiClient()) {
  return unwrap(await client.get<Playbook[]>(formQuery(`${PATH}/suggest`, {q}))) ?? []
}

export async function getPlaybook(key: string, client = getMirvakApiClient()) {
  return unwrap(await client.get<Playbook>(`${PATH}/${idInPath(key)}`))
}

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
  return readApplied(unwrap(await client.post<Wire>(`${PATH}/apply`, body)) ?? {})
}

export interface MadeService {
  id: string
  title: string
  durationMinutes: number
  price: number
  currency: string
  emoji?: string
}

/** The answer mixes both ways of writing names. */
function readApplied(data: Wire) {
  const text = (...names: string[]) => firstOf(data, ...names) as string | undefined
  const count = (name: string) => data[name] as number | undefined
  const list = <Item>(name: string) => (Array.isArray(data[name]) ? (data[name] as Item[]) : [])
  return {
    playbookKey: text('playbookKey', 'playbook_key'),
    createdServiceIds: list<string>('createdServiceIds'),
    createdResourceIds: list<string>('createdResourceIds'),
    createdProductIds: list<string>('createdProductIds'),
    skippedServices: count('skippedServices') ?? 0,
    skippedResources: count('skippedResources') ?? 0,
    madeChanges: Boolean(data.madeChanges),
    playbookTitle: text('playbook_title'),
    playbookIcon: text('playbook_icon'),
    playbookVertical: text('playbook_vertical'),
    tagline: text('tagline'),
    ownerName: text('owner_name') ?? null,
    currency: text('currency'),
    services: list<Wire>('services')
      .filter(isRecord)
      .map(({duration_minutes, ...service}) => ({
        ...service,
        durationMinutes: duration_minutes,
      })) as MadeService[],
    weeklyHours: list<unknown>('weekly_hours'),
    bookingLink: text('booking_link') ?? null,
    storeLink: text('store_link') ?? null,
    createdServicesCount: count('created_services_count'),
    createdResourcesCount: count('created_resources_count'),
  }
}
