import {flag, having, list, need, or, row, text} from '@/atproto/lexicon/read'
import {registerAccountReset} from '@/base/account-scope'
import {fetchWithin} from '@/base/fetch-within'
import {MIRVAK_API_URL} from '@/env'
import {setting} from '@/env/settings'
import {type ApiEnvelope, getMirvakApiClient, readEnvelope} from '@/lib/api/mirvak/client'

const SESSION_MS = 8000
const REQUEST_MS = 15_000

const DISTRIBUTION_API_URL = setting('DISTRIBUTION_API_URL')

/** `status` is 0 when no HTTP answer was read. */
export class DistributionApiError extends Error {
  override name = 'DistributionApiError'

  constructor(
    message: string,
    readonly status: number,
    readonly code?: string,
  ) {
    super(message)
  }
}

/** What the backend says of an account. Only agents get a token. */
export interface AgentStatus {
  isAgent: boolean
  did?: string
  token?: string
}

const readAgentStatus = row<AgentStatus>({isAgent: need(flag), did: text, token: text})

interface Answer {
  status: number
  reply: Partial<ApiEnvelope>
  isGood: boolean
}

interface Request {
  method?: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'
  body?: unknown
  /** In milliseconds, for what takes long. */
  within?: number
}

/** One exchange of JSON that is given up when no answer came within `ms`. */
const fetchWithTimeout = (url: string, init: RequestInit, ms: number): Promise<Answer> =>
  fetchWithin(
    url,
    async response => {
      const reply: Answer['reply'] = readEnvelope(await response.json()) ?? {}
      return {status: response.status, reply, isGood: response.ok && reply.success === true}
    },
    {...init, within: ms},
  )

/** Talks to the backend of the distribution, which has a session of its own. */
export class DistributionApiClient {
  /** In memory only, with the account that it was given to. */
  private session: {did: string; token: string} | null = null

  constructor(readonly baseUrl: string = DISTRIBUTION_API_URL) {}

  /** Shows the main backend's token and takes a session for it. Also tells whether the account is an agent. */
  async checkAgentStatus(did: string): Promise<AgentStatus> {
    const main = getMirvakApiClient()
    const wasSignedIn = main.getCurrentDid() !== null
    await main.waitForAuth(SESSION_MS).catch(() => {})
    const jwt = main.getJwtToken()
    this.checkAccount(did, wasSignedIn, 'Mirvak session belongs to a different account')
    const headers: Record<string, string> = {
      Accept: 'application/json',
      'x-distribution-client': jwt ? 'dist-client-4' : 'dist-client-4+nomirvakjwt',
    }
    if (jwt) headers.Authorization = `Bearer ${jwt}`
    const {status, reply, isGood} = await fetchWithTimeout(
      `${this.baseUrl}/auth/session`,
      {method: 'POST', headers},
      SESSION_MS,
    )
    // The account can have changed meanwhile, and its own answer be here already.
    this.checkAccount(did, wasSignedIn, 'Session resolved to a different account')
    // Without a word on the account nobody is thrown out, nor their register erased.
    const data = isGood ? readAgentStatus(reply.data) : undefined
    if (!data) {
      this.drop()
      throw new DistributionApiError('No answer from the distribution session', status, 'NO_ANSWER')
    }
    if (!data.isAgent) {
      this.drop()
      if (jwt) return data
      throw new DistributionApiError('Mirvak session not ready', 0, 'MIRVAK_AUTH_NOT_READY')
    }
    if (data.did && data.did !== did) {
      this.drop()
      throw mismatch('Session resolved to a different account')
    }
    this.session = data.token ? {did, token: data.token} : null
    return data
  }

  /** The `data` of an answer, which has its reader. Paths begin at the backend's root. */
  async request(path: string, options: Request = {}): Promise<unknown> {
    const {method = 'GET', body, within = REQUEST_MS} = options
    const session = this.session
    const current = getMirvakApiClient().getCurrentDid()
    if (!session || (current && current !== session.did)) {
      throw new DistributionApiError(
        'No Distribution session — call checkAgentStatus() first',
        0,
        'NO_SESSION',
      )
    }
    const {status, reply, isGood} = await fetchWithTimeout(
      this.baseUrl + path,
      {
        method,
        headers: {
          Authorization: `Bearer ${session.token}`,
          'Content-Type': 'application/json',
          Accept: 'application/json',
        },
        body: body === undefined ? undefined : JSON.stringify(body),
      },
      within,
    )
    if (isGood) return reply.data
    // A newer session stays.
    if (status === 401 && this.session === session) this.drop()
    throw new DistributionApiError(
      reply.error?.message || `HTTP ${status}`,
      status,
      reply.error?.code,
    )
  }

  drop() {
    this.session = null
  }

  /** The main client learns a little later than others who has signed in, and at once who is gone. */
  private checkAccount(did: string, wasSignedIn: boolean, message: string) {
    const current = getMirvakApiClient().getCurrentDid()
    if (current === did || (!current && !wasSignedIn)) return
    if (this.session?.did !== current) this.drop()
    throw mismatch(message)
  }
}

const mismatch = (message: string) => new DistributionApiError(message, 0, 'ACCOUNT_MISMATCH')

/** Somebody who has the app, as the main backend finds them. */
export interface MirvakUserFound {
  did: string
  handle: string
  displayName?: string
  avatar?: string
}

const readFound = having({
  users: list(
    row<MirvakUserFound>({
      did: need(text),
      handle: or(text, ''),
      displayName: text,
      avatar: text,
    }),
  ),
})

/** Those of the main app whose name or handle fits. The main backend answers this one. */
export async function searchMirvakUsers(query: string): Promise<MirvakUserFound[]> {
  const jwt = getMirvakApiClient().getJwtToken()
  if (!jwt) throw new Error('NO_MIRVAK_TOKEN')
  const {status, reply, isGood} = await fetchWithTimeout(
    `${MIRVAK_API_URL}/api/v1/chat/conversations/users/search?q=${encodeURIComponent(query)}&limit=20`,
    {headers: {Authorization: `Bearer ${jwt}`, Accept: 'application/json'}},
    SESSION_MS,
  )
  if (isGood) return readFound(reply.data)?.users ?? []
  throw new Error(reply.error?.message ?? `Mirvak search failed (${status})`)
}

let client: DistributionApiClient | undefined

export function getDistributionApiClient(): DistributionApiClient {
  client ??= new DistributionApiClient()
  return client
}

registerAccountReset('distribution session', () => client?.drop())
