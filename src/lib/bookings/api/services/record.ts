/*
 * Defines what a service is in the app and converts it from and to the wire. `toCamel` copies a
 * record, lays the converted fields over the copy and lets `checked` judge the result; it throws a
 * `MirvakApiError` where no service comes out. `readServices` does this for lists and leaves out
 * the rows that throw. In the other direction `toSnake` sends only the fields named in `WRITTEN`.
 * The conversion has to come before the check, because `checked` looks for the camelCase names.
 */
import {
  anything,
  currency,
  flag,
  id,
  list,
  need,
  number,
  or,
  row,
  text,
} from '@/atproto/lexicon/read'
import {isRecord, jsonOf} from '@/base/values'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {fieldOf, numberOf, toWire, type Wire} from '@/lib/api/mirvak/wire'

/**
 * These unions hold for the compiler only. `checked` reads status, service mode and payment mode
 * as texts, so another word from the server isn't turned away.
 */
export type ServiceStatus = 'active' | 'draft' | 'archived'
export type ServiceMode = 'in_person' | 'remote' | 'phone' | 'at_customer'
export type PaymentMode = 'full' | 'deposit' | 'card_hold' | 'on_arrival'

/** What somebody does for others at a time that is booked. */
export interface Service {
  id: string
  sellerDid: string
  sellerHandle?: string
  sellerDisplayName?: string
  sellerAvatar?: string
  /** The shop that it belongs to. */
  sellerName?: string
  postUri: string | null
  postCid: string | null
  hasVideo: boolean
  projectId: string | null
  title: string
  description?: string
  images: string[]
  /** In major units. There is none where the seller names it on request: that is not 0, which is free. */
  price: number | null
  compareAtPrice: number | null
  currency?: string
  categoryId: string | null
  durationMinutes?: number
  bufferBeforeMinutes?: number
  bufferAfterMinutes?: number
  capacity?: number
  requiresResourceAssignment?: boolean
  allowsResourcePreference?: boolean
  resourceSelection: string
  serviceMode?: ServiceMode
  locationNote: string | null
  paymentMode?: PaymentMode
  depositType: string | null
  /** A share for "percent", else an amount in major units. */
  depositValue: number | null
  cancellationWindowHours?: number
  nonRefundableDeposit?: boolean
  noShowFeeCents?: number
  status: ServiceStatus
  publishToWebsite?: boolean
  slug: string | null
  metaTitle: string | null
  metaDescription: string | null
  viewCount: number
  bookingCount: number
  createdAt?: string
  updatedAt?: string
  isMine?: boolean

  /** What its readers look into themselves; `readServiceArchetype` reads the rest. */
  details?: unknown
  seller_city?: unknown
  average_rating?: unknown
  review_count?: unknown
  check_in_time?: unknown
  check_out_time?: unknown
  affiliateLink?: {isOwn?: boolean; affiliateDid: string}
}

/**
 * The only fields that can be written. `ServiceInput` is derived from this list, so a new field
 * has to be added here before it can be sent. Ids, the seller, the counters and the dates are
 * absent and thus can't be set by an input.
 */
const WRITTEN = [
  'projectId',
  'postUri',
  'postCid',
  'hasVideo',
  'title',
  'description',
  'images',
  'price',
  'compareAtPrice',
  'currency',
  'categoryId',
  'durationMinutes',
  'bufferBeforeMinutes',
  'bufferAfterMinutes',
  'capacity',
  'requiresResourceAssignment',
  'allowsResourcePreference',
  'resourceSelection',
  'serviceMode',
  'locationNote',
  'paymentMode',
  'depositType',
  'depositValue',
  'cancellationWindowHours',
  'nonRefundableDeposit',
  'noShowFeeCents',
  'status',
  'publishToWebsite',
  'slug',
  'metaTitle',
  'metaDescription',
] as const

type Written = (typeof WRITTEN)[number]

/** A field that is null is emptied. */
export type ServiceInput = {[Name in Written]?: Service[Name] | null}

/**
 * Names missing from `WRITTEN` aren't asked for, which is why `bodyOf` adds the request key and
 * the links by itself.
 */
export const toSnake = (input: ServiceInput): Wire => toWire(input, WRITTEN)

/** Fields that are always there, and what stands for a missing one. */
const DEFAULTS = {
  postUri: null,
  postCid: null,
  projectId: null,
  categoryId: null,
  resourceSelection: 'any_available',
  locationNote: null,
  depositType: null,
  slug: null,
  metaTitle: null,
  metaDescription: null,
}

/**
 * Fields taken over under their camelCase name with no default: a missing one stays undefined.
 * Names of a single word, such as `title`, `capacity` or `status`, read the same on both sides and
 * come along with the copy in `toCamel`, so they needn't stand here.
 */
const PLAIN = [
  'sellerDid',
  'sellerHandle',
  'sellerDisplayName',
  'sellerAvatar',
  'sellerName',
  'durationMinutes',
  'bufferBeforeMinutes',
  'bufferAfterMinutes',
  'requiresResourceAssignment',
  'allowsResourcePreference',
  'serviceMode',
  'paymentMode',
  'cancellationWindowHours',
  'nonRefundableDeposit',
  'noShowFeeCents',
  'publishToWebsite',
  'createdAt',
  'updatedAt',
  'isMine',
] as const

/** A title that is no text, or a price in a made-up currency, must not bring a page down. */
const checked = row<Service>({
  id: need(id),
  sellerDid: or(text, ''),
  sellerHandle: text,
  sellerDisplayName: text,
  sellerAvatar: text,
  sellerName: text,
  postUri: or(text, null),
  postCid: or(text, null),
  hasVideo: or(flag, false),
  projectId: or(id, null),
  title: need(text),
  description: text,
  images: or(list(text), []),
  price: or(number, null),
  compareAtPrice: or(number, null),
  currency,
  categoryId: or(id, null),
  durationMinutes: number,
  bufferBeforeMinutes: number,
  bufferAfterMinutes: number,
  capacity: number,
  requiresResourceAssignment: flag,
  allowsResourcePreference: flag,
  resourceSelection: or(text, ''),
  serviceMode: text,
  locationNote: or(text, null),
  paymentMode: text,
  depositType: or(text, null),
  depositValue: or(number, null),
  cancellationWindowHours: number,
  nonRefundableDeposit: flag,
  noShowFeeCents: number,
  status: or(text, ''),
  publishToWebsite: flag,
  slug: or(text, null),
  metaTitle: or(text, null),
  metaDescription: or(text, null),
  viewCount: or(number, 0),
  bookingCount: or(number, 0),
  createdAt: text,
  updatedAt: text,
  isMine: flag,
  details: anything,
  seller_city: anything,
  average_rating: anything,
  review_count: anything,
  check_in_time: anything,
  check_out_time: anything,
  affiliateLink: row({
    isOwn: flag,
    affiliateDid: need(id),
  }),
})

/**
 * Images come as a list or as a text holding JSON: '["a","b"]' gives a list of two. A text that
 * can't be parsed makes the whole service invalid. Missing images or an empty text don't throw,
 * and `checked` then puts an empty list in their place.
 */
function imagesOf(value: unknown): unknown {
  const parsed = typeof value === 'string' ? jsonOf(value) : value
  if (parsed === undefined && value) throw new MirvakApiError('Not a service', 0, 'NETWORK_ERROR')
  return parsed
}

/** Fields of the wire that have no name here stay as they came. */
export function toCamel(value: unknown): Service {
  if (!isRecord(value)) throw new MirvakApiError('Not a service', 0, 'NETWORK_ERROR')
  const wire = value
  // A shallow copy, so that the caller's record isn't changed. It also brings along the fields
  // that keep their wire names, such as `seller_city`.
  const read: Wire = {...wire}
  // Looks into `wire` and not `read`, so what was already converted isn't taken for input.
  for (const name of PLAIN) read[name] = fieldOf(wire, name)
  // Null and missing both give way to the default, but an empty text stays. A record without a
  // resource selection thus becomes 'any_available', and an empty slug remains empty.
  for (const [name, otherwise] of Object.entries(DEFAULTS)) {
    read[name] = fieldOf(wire, name) ?? otherwise
  }
  // Comes after the copy, so these values replace the raw ones. A missing `hasVideo` becomes
  // false, and 1 counts as true. The two counters fall back to 0, but the prices don't: a missing
  // price must end as null, since 0 means free.
  Object.assign(read, {
    hasVideo: Boolean(fieldOf(wire, 'hasVideo')),
    images: imagesOf(wire.images),
    price: numberOf(wire.price),
    compareAtPrice: numberOf(fieldOf(wire, 'compareAtPrice')),
    depositValue: numberOf(fieldOf(wire, 'depositValue')),
    viewCount: numberOf(fieldOf(wire, 'viewCount')) ?? 0,
    bookingCount: numberOf(fieldOf(wire, 'bookingCount')) ?? 0,
  })
  const service = checked(read)
  // The check demands an id and a title. Most other fields have something to stand in for them.
  if (!service) throw new MirvakApiError('Not a service', 0, 'NETWORK_ERROR')
  return service
}

/** One stranger's broken record must not empty the list of everybody. */
export function readServices(rows: unknown): Service[] {
  if (!Array.isArray(rows)) return []
  // Each row gives a list of one or of none, and `flatMap` joins them. Of three rows whose second
  // has no title, two services remain, so positions no longer match those of `rows`. Who needs to
  // know which row failed has to pass them one by one, as `getServicesByPostUriBulk` does.
  return rows.flatMap(row => {
    try {
      return [toCamel(row)]
    } catch {
      // Whatever was thrown ends here; the caller only sees a shorter list.
      return []
    }
  })
}
