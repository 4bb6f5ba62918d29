/*
 * Talks to the backend about the roles an account can have and about applying as a guide. Replies
 * pass through tolerant readers that accept several field names and fill gaps with defaults, so
 * callers get complete objects whatever form the backend used. Papers are uploaded one at a time
 * before the application; each upload returns the address that then goes into the `documents` of
 * `GuideInput`.
 */
import {orNone} from '@/atproto/lexicon/read'
import {isRecord} from '@/base/values'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {firstOf, readWire, type Wire} from '@/lib/api/mirvak/wire'
import {filePart} from '@/platform/files'
import {dropImage, encodeImage, readImage} from '@/platform/photos'

const PATH = '/api/v1/roles'

/**
 * The `RoleStatus` type and the check in `statusOf` both come from this list. A status missing
 * here is read as "none".
 */
const STATUSES = [
  'none',
  'pending',
  'approved',
  'paused',
  'suspended',
  'rejected',
  'withdrawn',
  'open',
  'active',
] as const
export type RoleStatus = (typeof STATUSES)[number]

/** What somebody told when they asked to show people around. */
export interface GuideApplication {
  id: string
  status: RoleStatus
  name: string
  phone: string
  city: string
  languages: string[]
  offer: string
  licenceNumber: string | null
  idPhotoUrl: string | null
  licencePhotoUrl: string | null
  /** The reviewer's words. */
  reviewNote: string | null
  createdAt: string | null
}

/** Something that an account may do besides, and how that stands. */
export interface MyRole {
  role: string
  status: RoleStatus
  /** What is still to be handed in. */
  missing: string[]
  application: GuideApplication | null
}

const statusOf = (value: unknown): RoleStatus => STATUSES.find(one => one === value) ?? 'none'
const textOf = (value: unknown) => String(value ?? '')
/**
 * Gives undefined and not an empty list for what is no array, so that `??` can move on to the next
 * source.
 */
const textsOf = (value: unknown) => (Array.isArray(value) ? value.map(String) : undefined)
const textOrNull = (wire: Wire, ...names: string[]) => {
  const value = firstOf(wire, ...names)
  return value === undefined ? null : String(value)
}

export function readApplication(value: unknown): GuideApplication | null {
  if (!isRecord(value)) return null
  // Applications come with their answers either under `details` or directly on the record. The id,
  // status, note and creation time are read from the record in both cases.
  const told = isRecord(value.details) ? value.details : value
  const documents = Array.isArray(value.documents) ? value.documents.filter(isRecord) : []
  const photo = (kind: string, name: string) => {
    // A document counts only if its `url` is a string; otherwise the older field such as
    // `idPhotoUrl` is tried, and null is the last resort.
    const found = documents.find(one => one.kind === kind && typeof one.url === 'string')
    return found ? (found.url as string) : textOrNull(told, name)
  }
  return {
    id: textOf(value.id),
    status: statusOf(value.status),
    name: textOf(told.name),
    phone: textOf(told.phone),
    city: textOf(told.city),
    languages: textsOf(told.languages) ?? [],
    offer: textOf(told.offer),
    licenceNumber: textOrNull(told, 'licenceNumber', 'licence_number'),
    idPhotoUrl: photo('id', 'idPhotoUrl'),
    licencePhotoUrl: photo('licence', 'licencePhotoUrl'),
    reviewNote: textOrNull(value, 'reviewNote', 'review_note'),
    createdAt: textOrNull(value, 'createdAt', 'created_at'),
  }
}

export function readRole(wire: Wire): MyRole {
  // Older replies list what is missing under `detail.gaps`. It is used only when `missing` is no
  // array, so an empty `missing` still wins.
  const gaps = isRecord(wire.detail) ? wire.detail.gaps : undefined
  return {
    role: textOf(wire.role),
    status: statusOf(wire.status),
    missing: textsOf(wire.missing) ?? textsOf(gaps) ?? [],
    application: readApplication(wire.application),
  }
}

export async function getMyRoles(client = getMirvakApiClient()): Promise<MyRole[]> {
  // Entries that are no records are skipped, and a reply without a list of roles gives an empty
  // one.
  const {roles} = unwrap(await client.get(`${PATH}/me`), orNone(readWire)) ?? {}
  return Array.isArray(roles) ? roles.filter(isRecord).map(readRole) : []
}

export interface GuideDocument {
  kind: 'id' | 'licence'
  url: string
}

export interface GuideInput {
  name: string
  phone: string
  city: string
  languages: string[]
  offer: string
  licenceNumber: string | null
  documents: GuideDocument[]
}

export async function applyAsGuide(
  input: GuideInput,
  client = getMirvakApiClient(),
): Promise<GuideApplication | null> {
  const data = unwrap(await client.post(`${PATH}/guide/apply`, input), readWire)
  // The application may come wrapped in `application` or as the reply itself. With neither there,
  // the result is null.
  return readApplication(data?.application ?? data)
}

export async function withdrawGuide(client = getMirvakApiClient()): Promise<void> {
  unwrap(await client.post(`${PATH}/guide/withdraw`, {}))
}

/** Small letters must stay readable. */
const WIDEST = 2000
const QUALITY = 0.85

/** Photos of papers have a path of their own: only their owner and the reviewers can open them. */
export async function uploadGuideDocument(
  path: string,
  kind: GuideDocument['kind'],
  client = getMirvakApiClient(),
): Promise<GuideDocument> {
  // Must come before the first `await`, since it ties the upload to the account that is signed in
  // now.
  const checkAccount = client.staysAccount()
  const {width} = await readImage(path)
  // A photo 3000 wide is encoded at 2000; for one 1500 wide no width is asked for, so that it
  // isn't enlarged.
  const photo = await encodeImage(path, {
    width: width > WIDEST ? WIDEST : undefined,
    quality: QUALITY,
  })
  try {
    const form = new FormData()
    form.append('kind', kind)
    form.append('file', await filePart({path: photo.path, mime: 'image/jpeg', name: `${kind}.jpg`}))
    // Reading and encoding take time in which the account may change. This is the last moment
    // before sending, and it throws if another account has signed in, so the paper never goes out
    // under that name.
    checkAccount()
    const {url} =
      unwrap(await client.uploadFormData(`${PATH}/guide/documents`, form), orNone(readWire)) ?? {}
    if (typeof url !== 'string' || !url) throw new Error('Upload returned no URL')
    return {kind, url}
  } finally {
    // Runs on failure as well, so an encoded copy of somebody's papers isn't left behind.
    dropImage(photo.path)
  }
}
