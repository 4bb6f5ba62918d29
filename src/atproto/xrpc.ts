import {fetchWithin, limitFor, needsOwnForm, StrangeRefusal, wholeReply} from '@/base/fetch-within'
import {readAnswer} from './lexicon/answers'
import {type Input, isProcedure, type MethodId, type Output} from './lexicon/methods'

export interface CallOptions {
  /** Sent with this call; `undefined` leaves out a header that would else be sent. */
  headers?: Record<string, string | undefined>
  signal?: AbortSignal
  /** The media type of a body that is a file. Records are always sent as JSON. */
  encoding?: string
}

export interface Reply<T> {
  success: true
  data: T
  headers: Headers
}

// biome-ignore lint/complexity/noBannedTypes: asks whether the input may be an empty record
type MayBeEmpty<T> = {} extends T ? true : false

/** The input may be left out where nothing in it is required. */
export type CallArguments<Id extends MethodId> =
  MayBeEmpty<Input<Id>> extends true
    ? [input?: Input<Id>, options?: CallOptions]
    : [input: Input<Id>, options?: CallOptions]

export type Fetch = (url: string, init: RequestInit) => Promise<Response>

const fetchWhole: Fetch = (url, init) =>
  fetchWithin(url, wholeReply, {...init, within: limitFor(init.body)})

/** The status of a call that got no answer. */
export const NO_ANSWER = 1

/** What stands for an answer that is none. */
const UNREADABLE = 'Upstream service unreachable'

export class XrpcError extends Error {
  constructor(
    /** The HTTP status, or `NO_ANSWER`. */
    readonly status: number,
    /** The error's name, such as "InvalidRequest". */
    readonly error: string,
    message: string,
    readonly headers = new Headers(),
    options?: ErrorOptions,
  ) {
    super(message || error, options)
  }
}

/** The account wants the code that its service has just mailed. */
export class AuthFactorTokenRequiredError extends XrpcError {}

/** Whether a call failed, and (when names are given) with one of these errors. */
export function isXrpcError(error: unknown, ...names: string[]): error is XrpcError {
  return error instanceof XrpcError && (names.length === 0 || names.includes(error.error))
}

/** Whether a repository has no such record. Some servers send no name for it, and say so in words alone. */
export const isRecordMissing = (error: unknown) =>
  isXrpcError(error) &&
  (error.error === 'RecordNotFound' || error.message.includes('Could not locate record'))

/** Whether a repository refuses a record because it no longer has, or never had, a file that the record names. */
export const isBlobMissing = (error: unknown) =>
  isXrpcError(error) &&
  error.status === 400 &&
  (error.error === 'BlobNotFound' || /could not find blob/i.test(error.message))

/**
 * A service may put something before a page, such as a pinned post; one that sends all that it has would hold
 * the app for as long as it takes to read.
 */
function withoutExcess(data: unknown, input: unknown): unknown {
  const {limit} = (input ?? {}) as {limit?: unknown}
  if (typeof limit !== 'number' || typeof data !== 'object' || data === null) return data
  const parts = Object.entries(data).map(([name, part]) => [
    name,
    Array.isArray(part) && part.length > 2 * limit ? part.slice(0, limit) : part,
  ])
  return Object.fromEntries(parts)
}

/** Calls the methods of one service, without a session. The address may carry a path. */
export class XrpcClient {
  private readonly base: string

  constructor(
    service: string | URL,
    private readonly send: Fetch = fetchWhole,
  ) {
    this.base = `${String(service).replace(/\/+$/, '')}/xrpc/`
  }

  call<Id extends MethodId>(id: Id, ...args: CallArguments<Id>): Promise<Reply<Output<Id>>> {
    return this.request(id, args[0], args[1])
  }

  async request<Id extends MethodId>(
    id: Id,
    input: Input<Id> | undefined,
    {headers: extra, signal, encoding}: CallOptions = {},
  ): Promise<Reply<Output<Id>>> {
    const headers: Record<string, string> = {}
    for (const [name, value] of Object.entries(extra ?? {})) {
      if (value !== undefined) headers[name.toLowerCase()] = value
    }
    let url = this.base + id
    let body: BodyInit | undefined
    if (!isProcedure(id)) {
      url += toQuery(input)
    } else if (isFile(input)) {
      body = input as BodyInit
      headers['content-type'] = encoding || (input instanceof Blob && input.type) || '*/*'
    } else if (input !== undefined) {
      body = JSON.stringify(input)
      headers['content-type'] = 'application/json'
    }

    let response: Response
    let data: unknown
    try {
      response = await this.send(url, {
        method: isProcedure(id) ? 'POST' : 'GET',
        headers,
        body,
        signal,
      })
      data = await readBody(response)
      if (response.ok) data = readAnswer(id, withoutExcess(data, input))
    } catch (cause) {
      if (signal?.aborted) throw cause
      const message = cause instanceof Error ? cause.message : String(cause)
      throw new XrpcError(NO_ANSWER, 'NetworkError', message, undefined, {cause})
    }
    if (!response.ok) throw toError(response, data)
    return {success: true, data: data as Output<Id>, headers: response.headers}
  }
}

function isFile(input: unknown) {
  return input instanceof Blob || input instanceof ArrayBuffer || ArrayBuffer.isView(input)
}

/** A list repeats its name; what is absent is left out. */
function toQuery(params: unknown) {
  const pairs: string[] = []
  for (const [name, value] of Object.entries(params ?? {})) {
    for (const item of Array.isArray(value) ? value : [value]) {
      if (item !== undefined && item !== null) pairs.push(`${name}=${encodeURIComponent(item)}`)
    }
  }
  return pairs.length ? `?${pairs.join('&')}` : ''
}

/** Only JSON is an answer. A page that something on the way put in its place is none. */
async function readBody(response: Response): Promise<unknown> {
  const text = await response.text()
  const isStrange = needsOwnForm(response.status)
  if (!text && !isStrange) return undefined
  try {
    return JSON.parse(text)
  } catch {
    if (isStrange) throw new StrangeRefusal(UNREADABLE)
    if (response.ok) throw new Error(UNREADABLE)
    return undefined
  }
}

function toError(response: Response, data: unknown) {
  const {error, message} = (data ?? {}) as {error?: unknown; message?: unknown}
  const name = typeof error === 'string' && error ? error : `HTTP ${response.status}`
  const text = typeof message === 'string' ? message : ''
  const Kind = name === 'AuthFactorTokenRequired' ? AuthFactorTokenRequiredError : XrpcError
  return new Kind(response.status, name, text, response.headers)
}
