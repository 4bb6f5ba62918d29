import {anything, type Read, record, text} from '@/atproto/lexicon/read'
import {registerAccountReset} from '@/base/account-scope'
import {fetchWithin, needsOwnForm, StrangeRefusal} from '@/base/fetch-within'
import {sendForm} from '@/base/send-form'
import {createStore} from '@/base/store'
import {isRecord, jsonOf} from '@/base/values'
import {MIRVAK_API_URL} from '@/env'
import {MirvakDebug} from '@/logger/debug'
import {hearClock} from './clock'

const AUTH_WAIT_MS = 10_000

/** Every reply of the own backend. `success: false` marks a refusal, also under HTTP 2xx. */
export interface ApiEnvelope<T = unknown> {
  success: boolean
  data?: T
  message?: string
  error?: {message?: string; code?: string; details?: unknown}
  pagination?: Record<string, unknown>
  /** Some lists give these beside `data`. */
  cursor?: string
  hasMore?: boolean
}

/** People read a refusal's own words in a line or two. */
const MOST_LETTERS = 300

const words: Read<string> = value => {
  const said = text(value)
  // By letters: half an emoji is none.
  return said && said.length > MOST_LETTERS ? `${[...said].slice(0, MOST_LETTERS).join('')}…` : said
}

const readReply: Read<ApiEnvelope> = record({
  message: words,
  error: record({message: words, code: text, details: anything}),
})

/** The envelope around `data`, in which each answer comes. Some refusals have a text for an error, and no other words. */
export const readEnvelope: Read<ApiEnvelope> = value => {
  const said = isRecord(value) ? words(value.error) : undefined
  const reply = readReply(value)
  return reply && said && !reply.message ? {...reply, error: {message: said}} : reply
}

/** `status` is 0 when no HTTP answer was read. */
export class MirvakApiError extends Error {
  override name = 'MirvakApiError'

  constructor(
    message: string,
    readonly status: number,
    readonly code?: string,
    /** The backend's words on single fields, in the form that it chose. */
    readonly details?: unknown,
  ) {
    super(message)
  }
}

interface RequestOptions {
  method?: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'
  body?: unknown
  timeoutMs?: number
  signal?: AbortSignal
}

export class MirvakApiClient {
  userDid: string | null = null
  /** The backend's token for `userDid`, in memory only. Listeners hear of each that is handed over. */
  readonly jwtToken = createStore<string | null>(null, 'always')

  /** Rises whenever an account is left, so that its requests can tell. */
  private accountsLeft = 0
  private tokenRefreshHandler: (() => Promise<unknown>) | null = null
  /** The account was refused a token: nobody waits for one any more. */
  private readonly isRefused = createStore(false)

  constructor(readonly baseUrl: string = MIRVAK_API_URL) {}

  get(path: string) {
    return this.request(path)
  }

  /** For public reads that must work signed out and before sign-in. */
  getNoAuth(path: string) {
    return this.send(path, {}, null)
  }

  /** For what guests may read, too: nobody waits for a sign-in that doesn't come. */
  getOpen(path: string, options: Pick<RequestOptions, 'signal'> = {}) {
    return this.userDid ? this.request(path, options) : this.send(path, options, null)
  }

  post(path: string, body?: unknown) {
    return this.request(path, {method: 'POST', body})
  }

  postNoAuth(path: string, body?: unknown) {
    return this.send(path, {method: 'POST', body}, null)
  }

  postLong(path: string, body: unknown, timeoutMs: number) {
    return this.request(path, {method: 'POST', body, timeoutMs})
  }

  put(path: string, body?: unknown) {
    return this.request(path, {method: 'PUT', body})
  }

  patch(path: string, body?: unknown) {
    return this.request(path, {method: 'PATCH', body})
  }

  delete(path: string, body?: unknown) {
    return this.request(path, {method: 'DELETE', body})
  }

  request(path: string, options: RequestOptions = {}) {
    return this.asAccount(token => this.send(path, options, token))
  }

  /** `path` must not carry a query of its own. */
  requestPaginated(
    path: string,
    {cursor, limit, ...options}: RequestOptions & {cursor?: string; limit?: number} = {},
  ) {
    return this.request(withQuery(path, {cursor, limit: limit || undefined}), options)
  }

  uploadFormData(path: string, form: FormData, signal?: AbortSignal) {
    return this.asAccount(token => this.upload(path, form, token, signal))
  }

  /** Fulfils once a token is there or the limit has passed; the caller then reads the token. */
  waitForAuth(limitMs = AUTH_WAIT_MS): Promise<void> {
    if (this.isAuthenticated() || this.isRefused.get()) return Promise.resolve()
    return new Promise(resolve => {
      const done = () => {
        clearTimeout(timer)
        for (const stop of stops) stop()
        resolve()
      }
      const timer = setTimeout(done, limitMs)
      const stops = [
        this.jwtToken.subscribe(token => token && done()),
        this.isRefused.subscribe(isRefused => isRefused && done()),
      ]
    })
  }

  setAuth(did: string, token: string) {
    this.setDid(did)
    this.isRefused.set(false)
    this.jwtToken.set(token)
  }

  /** The account gets no token for now. Requests go out without one, and are refused at once. */
  refuseAuth(did: string) {
    if (this.userDid === did && !this.isAuthenticated()) this.isRefused.set(true)
  }

  setDid(did: string) {
    if (this.userDid && this.userDid !== did) this.accountsLeft++
    if (this.userDid !== did) this.isRefused.set(false)
    this.userDid = did
  }

  clearAuth() {
    if (this.userDid) this.accountsLeft++
    this.userDid = null
    this.isRefused.set(false)
    this.jwtToken.set(null)
  }

  getJwtToken() {
    return this.jwtToken.get()
  }

  getCurrentDid() {
    return this.userDid
  }

  isAuthenticated() {
    return this.jwtToken.get() !== null
  }

  /**
   * A way to renew a refused token, from whoever signs in to the backend. The handler hands the new
   * token over with `setAuth`, answers callers that come together with one renewal, and fails when
   * there is none.
   */
  setTokenRefreshHandler(handler: (() => Promise<unknown>) | null) {
    this.tokenRefreshHandler = handler
  }

  /** Fulfils once a new token of the account is in force. Only the account in use gets one. */
  async renewToken(did: string) {
    if (this.userDid !== did || !this.tokenRefreshHandler) throw new Error('Nobody renews it')
    await this.tokenRefreshHandler()
  }

  /**
   * Gives what fails once the account that is current now has been left: whatever takes a while before it is sent would
   * go out as somebody else's.
   */
  staysAccount() {
    const left = this.accountsLeft
    return () => {
      if (this.accountsLeft === left) return
      throw new MirvakApiError('The account was changed', 0, 'ACCOUNT_SWITCH_ABORT')
    }
  }

  /** Sends with the token of the account that is current now, and never delivers to another. */
  async asAccount<T>(send: (token: string | null) => Promise<T>): Promise<T> {
    const checkAccount = this.staysAccount()
    const attempt = async (token: string | null) => {
      const answer = send(token)
      await answer.then(checkAccount, checkAccount)
      return answer
    }

    await this.waitForAuth()
    checkAccount()
    const token = this.getJwtToken()
    try {
      return await attempt(token)
    } catch (error) {
      if (!this.tokenRefreshHandler || !isTokenRefused(error)) throw error
      const renewal = this.getJwtToken() === token ? this.tokenRefreshHandler() : undefined
      const hasFailed = await Promise.resolve(renewal).then(
        () => false,
        () => true,
      )
      checkAccount()
      const renewed = this.getJwtToken()
      if (!renewed || hasFailed) throw error
      return attempt(renewed)
    }
  }

  private async send(
    path: string,
    {method = 'GET', body, timeoutMs, signal}: RequestOptions,
    token: string | null,
  ): Promise<ApiEnvelope> {
    const headers: Record<string, string> = {}
    if (token) headers.Authorization = `Bearer ${token}`
    if (body !== undefined) headers['Content-Type'] = 'application/json'
    // What people search for stands behind it.
    const [title] = `${method} ${path}`.split('?')
    let status: number
    let text: string
    const askedAt = Date.now()
    try {
      const read = async (response: Response) => {
        hearClock(response, askedAt)
        return [response.status, await response.text()] as const
      }
      ;[status, text] = await fetchWithin(this.baseUrl + path, read, {
        method,
        headers,
        body: body === undefined ? undefined : JSON.stringify(body),
        within: timeoutMs,
        signal,
      })
    } catch (error) {
      MirvakDebug.error('HTTP', title, error)
      throw new MirvakApiError(messageOf(error) ?? 'No answer', 0, 'NETWORK_ERROR')
    }
    MirvakDebug.log('HTTP', `← ${status} ${title}`)
    const ok = status >= 200 && status < 300
    // An empty answer is no refusal, and promises nothing. Whoever asked for something has none.
    const isDone = ok && !text && (status === 204 || method !== 'GET')
    const reply = readEnvelope(isDone ? {} : jsonOf(text))
    // A backend that lacks a path may say so with a page.
    if (status === 404 && method === 'GET') throw refusal(status, reply)
    return accepted(status, reply)
  }

  private async upload(
    path: string,
    form: FormData,
    token: string | null,
    signal?: AbortSignal,
  ): Promise<ApiEnvelope> {
    const title = `POST (upload) ${path}`
    MirvakDebug.log('HTTP', title, {hasAuth: !!token})
    const stopTimer = MirvakDebug.time('HTTP', title)
    let reply: ApiEnvelope | undefined
    try {
      const headers: Record<string, string> = {Accept: 'application/json'}
      if (token) headers.Authorization = `Bearer ${token}`
      const {status, text} = await sendForm(this.baseUrl + path, form, {headers, signal})
      reply = readEnvelope(jsonOf(text))
      MirvakDebug.log('HTTP', `← ${status} (upload) ${path}`, {
        success: reply?.success,
        status,
        dataKeys: Object.keys(reply ?? {}),
      })
      return accepted(status, reply)
    } catch (error) {
      if (error instanceof MirvakApiError && error.status) {
        const {status, code} = error
        const told = {status, code, responseBody: reply}
        MirvakDebug.error('HTTP', `Upload error: ${path}`, error, told)
        throw error
      }
      MirvakDebug.error('HTTP', `Upload NETWORK ERROR: ${path}`, error)
      if (error instanceof MirvakApiError) throw error
      const failure = new MirvakApiError(messageOf(error) ?? 'Upload failed', 0, 'NETWORK_ERROR')
      // Whoever stopped it is told nothing.
      if (signal?.aborted) failure.name = 'AbortError'
      throw failure
    } finally {
      stopTimer()
    }
  }
}

let client: MirvakApiClient | undefined

export function getMirvakApiClient(): MirvakApiClient {
  client ??= new MirvakApiClient()
  return client
}

registerAccountReset('own backend client', () => client?.clearAuth())

/** `isAuthenticated()` for views: they redraw when a token arrives or goes. */
export function useIsMirvakAuthenticated(): boolean {
  return getMirvakApiClient().jwtToken.useValue(token => token !== null)
}

/**
 * The `data` of a reply, for the API modules: a refusal inside a 2xx reply becomes an error. What it is stands
 * in no reply, so that each has its reader: `unwrap(await client.get(path), readOrder)`.
 */
export function unwrap<T>(reply: ApiEnvelope<T>): T
export function unwrap<T>(reply: ApiEnvelope, read: Read<T>): T
export function unwrap({success, data, error, message}: ApiEnvelope, read?: Read) {
  if (success === false) {
    const {code, details} = error ?? {}
    throw new MirvakApiError(error?.message || message || 'Request failed', 400, code, details)
  }
  return read ? promised(read)(data) : data
}

/**
 * Without what was promised nobody knows what became of a request: its answer counts as lost. A record of
 * which every part can be missing can be missing itself.
 */
export const promised =
  <T>(read: Read<T>) =>
  (value: unknown): T => {
    const told = read(value)
    const known = told === undefined && (value ?? null) === null ? read({}) : told
    if (known === undefined) throw new MirvakApiError('Not what was promised', 0, 'NETWORK_ERROR')
    return known
  }

/** For the calls that give the whole reply: `client.get(path).then(replyOf(readOrder))`. */
export const replyOf =
  <T>(read: Read<T>) =>
  (reply: ApiEnvelope): ApiEnvelope<T> =>
    reply.success === false
      ? (reply as ApiEnvelope<T>)
      : {...reply, data: promised(read)(reply.data)}

/** For what is paid and promised a success, and nothing else: an empty answer counts as lost. */
export function succeeded<T extends ApiEnvelope>(reply: T): T {
  if (reply.success === undefined) throw new MirvakApiError('Not a reply', 0, 'NETWORK_ERROR')
  return reply
}

/** Adds the values that are given, URL-encoded, as a query. */
export function withQuery(
  path: string,
  query: Record<string, string | number | boolean | null | undefined>,
): string {
  const pairs = Object.entries(query)
    .filter(([, value]) => value !== undefined && value !== null && value !== '')
    .map(([name, value]) => `${name}=${encodeURIComponent(value as string)}`)
  return pairs.length ? `${path}?${pairs.join('&')}` : path
}

function isTokenRefused(error: unknown): boolean {
  return (
    error instanceof MirvakApiError &&
    (error.status === 401 || error.code === 'INVALID_TOKEN' || error.code === 'TOKEN_EXPIRED')
  )
}

/** The reply, if it is the backend's own and no refusal. A page comes from whatever stands before the backend. */
export function accepted(status: number, reply: ApiEnvelope | undefined): ApiEnvelope {
  const isOk = status >= 200 && status < 300
  if (reply ? !isOk : !isOk && !needsOwnForm(status)) throw refusal(status, reply)
  if (reply) return reply
  throw isOk ? new MirvakApiError('Not a reply', 0, 'NETWORK_ERROR') : noReply()
}

/** Something else has refused in the backend's place. */
export const noReply = () =>
  Object.assign(new MirvakApiError('Not a reply', 0, 'NETWORK_ERROR'), {
    cause: new StrangeRefusal(),
  })

/** A reply outside 2xx, as an error. */
function refusal(status: number, reply?: ApiEnvelope): MirvakApiError {
  const {message, code, details} = reply?.error ?? {}
  return new MirvakApiError(message || `HTTP ${status}`, status, code || 'UNKNOWN_ERROR', details)
}

function messageOf(error: unknown): string | undefined {
  return (error instanceof Error && error.message) || undefined
}
