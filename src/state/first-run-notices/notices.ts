import type {Nux as StoredNux} from '@/atproto/lexicon/actor'
import {DAY} from '@/base/time'

/** The notices that an account sees once. Each id is kept in the account's preferences. */
export enum Nux {
  NeueTypography = 'NeueTypography',
  ExploreInterestsCard = 'ExploreInterestsCard',
  InitialVerificationAnnouncement = 'InitialVerificationAnnouncement',
  ActivitySubscriptions = 'ActivitySubscriptions',
  AgeAssuranceDismissibleNotice = 'AgeAssuranceDismissibleNotice',
  AgeAssuranceDismissibleFeedBanner = 'AgeAssuranceDismissibleFeedBanner',
  BookmarksAnnouncement = 'BookmarksAnnouncement',
  FindContactsAnnouncement = 'FindContactsAnnouncement',
  FindContactsDismissibleBanner = 'FindContactsDismissibleBanner',
  LiveNowBetaDialog = 'LiveNowBetaDialog',
  LiveNowBetaNudge = 'LiveNowBetaNudge',
  DraftsAnnouncement = 'DraftsAnnouncement',
  PolicyUpdate202508 = 'PolicyUpdate202508',
}

export const nuxNames = new Set<string>(Object.values(Nux))

/** Gives the data of a notice as it was read, or throws. */
type DataSchema = (data: unknown) => unknown

/** What a notice may carry. None carries anything yet. */
export const NuxSchemas: Partial<Record<Nux, DataSchema>> = {}

export interface AppNux {
  id: Nux
  completed: boolean
  data?: unknown
  expiresAt?: string
}

const FIELDS = ['id', 'completed', 'data', 'expiresAt']
const MAX_ID = 64
const MAX_DATA = 300
const DATE_TIME = /^\d{4}-\d\d-\d\dT\d\d:\d\d(:\d\d(\.\d+)?)?(Z|[+-]\d\d:\d\d)$/

const isOptionalText = (value: unknown, fits: (text: string) => boolean) =>
  value === undefined || (typeof value === 'string' && fits(value))

function assertStored(record: object): asserts record is StoredNux {
  const {id, completed, data, expiresAt} = record as Record<string, unknown>
  const keeps =
    Object.keys(record).every(field => FIELDS.includes(field)) &&
    typeof id === 'string' &&
    id.length <= MAX_ID &&
    typeof completed === 'boolean' &&
    isOptionalText(data, text => text.length <= MAX_DATA) &&
    isOptionalText(expiresAt, text => DATE_TIME.test(text) && !Number.isNaN(Date.parse(text)))
  if (!keeps) throw new Error(`Not a notice that can be stored: ${String(id).slice(0, MAX_ID)}`)
}

/** The notice as the app knows it, or nothing when this version can't make use of it. */
export function parseAppNux(stored: object): AppNux | undefined {
  try {
    assertStored(stored)
    if (!nuxNames.has(stored.id)) return undefined
    const {data, ...nux} = stored as StoredNux & {id: Nux}
    const schema = NuxSchemas[nux.id]
    return schema && data !== undefined ? {...nux, data: schema(JSON.parse(data))} : nux
  } catch {
    return undefined
  }
}

export function serializeAppNux({data, ...nux}: AppNux): StoredNux {
  const schema = NuxSchemas[nux.id]
  const stored = schema ? {...nux, data: JSON.stringify(schema(data))} : nux
  assertStored(stored)
  return stored
}

type Moment = string | Date

/** These three are for notices that depend on an account's age; the app has none. */
export const createIsEnabledCheck = <Check>(check: Check) => check

export const isDaysOld = (days: number, date?: Moment) =>
  !!date && new Date(date).getTime() + days * DAY < Date.now()

export const isExistingUserAsOf = (cutoff: string, createdAt?: Moment) =>
  !!createdAt && new Date(createdAt).getTime() < Date.parse(cutoff)
