import {HANDLE_SUFFIX} from '@/atproto/services'
import {fetchWithin} from '@/base/fetch-within'
import {isRecord} from '@/base/values'
import {MIRVAK_API_URL} from '@/env'
import {idInPath} from '@/lib/api/mirvak/request'
import type {Wire} from '@/lib/api/mirvak/wire'
import {resolveMirvakHandle} from '@/lib/shop/api/resolve-name'
import {settleWithin} from '@/platform/settle'

/** Whom a booking page belongs to. */
export interface SellerProfile {
  did: string
  handle: string | null
  displayName: string | null
  avatar: string | null
  banner: string | null
  description: string | null
}

/** What the network is asked for without an account. */
interface PublicAgent {
  getProfile: (of: {actor: string}) => Promise<{data: Partial<SellerProfile>}>
  resolveHandle: (of: {handle: string}) => Promise<{data: {did?: string}}>
}

type ProfileFailure = 'handle_unresolvable' | 'mirvak_profile_not_found' | 'mirvak_profile_invalid'

class ProfileError extends Error {
  constructor(readonly code: ProfileFailure) {
    super(code)
  }
}

/** There is nobody by this name. Whatever else fails may pass. */
const GONE: readonly ProfileFailure[] = ['handle_unresolvable', 'mirvak_profile_not_found']
export const isNobody = (error: unknown) =>
  error instanceof ProfileError && GONE.includes(error.code)

const PATIENCE = 5000
const BACKEND_PATIENCE = 8000

/** A plain request without a token. The limit covers its body, too. */
export const fetchWithTimeout = (url: string, ms: number, init: RequestInit = {}) =>
  fetchWithin(
    url,
    async reply => ({ok: reply.ok, body: reply.ok ? ((await reply.json()) as unknown) : undefined}),
    {...init, within: ms},
  )

const textOf = (value: unknown) => (typeof value === 'string' && value ? value : null)

async function fromNetwork(agent: PublicAgent, did: string): Promise<SellerProfile | undefined> {
  const ask = agent.getProfile({actor: did}).then(
    ({data}) => data,
    () => undefined,
  )
  const found = await settleWithin(PATIENCE, ask, undefined)
  if (!found?.did) return
  const {handle, displayName, avatar, banner, description} = found
  return {
    did: found.did,
    handle: handle ?? null,
    displayName: displayName ?? null,
    avatar: avatar ?? null,
    banner: banner ?? null,
    description: description ?? null,
  }
}

async function fromBackend(did: string, handle: string | null): Promise<SellerProfile> {
  const url = `${MIRVAK_API_URL}/api/v1/users/${idInPath(did)}/profile`
  const {ok, body} = await fetchWithTimeout(url, BACKEND_PATIENCE)
  if (!ok) throw new ProfileError('mirvak_profile_not_found')
  const told: Wire = isRecord(body) ? (isRecord(body.data) ? body.data : body) : {}
  const found = textOf(told.did)
  if (!found) throw new ProfileError('mirvak_profile_invalid')
  return {
    did: found,
    handle: textOf(told.handle) ?? handle,
    displayName: textOf(told.displayName),
    avatar: textOf(told.avatar),
    banner: null,
    description: null,
  }
}

/** The seller of a service, also one whom the network's public view doesn't know. */
export const findSeller = async (agent: PublicAgent, did: string) =>
  (await fromNetwork(agent, did)) ?? fromBackend(did, null)

/** The same by the name that a page was opened with. */
export async function findBookingProfile(agent: PublicAgent, name: string): Promise<SellerProfile> {
  if (name.startsWith('did:')) return findSeller(agent, name)
  const isOwn = HANDLE_SUFFIX !== '' && name.toLowerCase().endsWith(HANDLE_SUFFIX)
  const did = (isOwn && (await resolveMirvakHandle(name))) || (await resolve(agent, name))
  if (!did) throw new ProfileError('handle_unresolvable')
  // The public view doesn't know our own people.
  return (!isOwn && (await fromNetwork(agent, did))) || fromBackend(did, name)
}

const resolve = (agent: PublicAgent, handle: string) =>
  settleWithin(
    PATIENCE,
    agent.resolveHandle({handle}).then(
      ({data}) => data.did,
      () => undefined,
    ),
    undefined,
  )
