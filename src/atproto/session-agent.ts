import {acceptLabelersHeader} from './labelers'
import type {Input, MethodId, Output} from './lexicon/methods'
import type {SessionAnswer} from './lexicon/server'
import {type CallArguments, type Fetch, isXrpcError, type Reply, XrpcClient} from './xrpc'

export interface Session {
  did: string
  handle: string
  accessJwt: string
  refreshJwt: string
  email?: string
  emailConfirmed?: boolean
  emailAuthFactor?: boolean
  active?: boolean
  /** Why the account is not active. */
  status?: string
}

/**
 * "create": signed in; "update": new tokens or details; "expired": the service refused the session,
 * which is gone; "network-error": it could not be renewed for now, and stays.
 */
export type SessionEvent = 'create' | 'update' | 'expired' | 'network-error'

type PersistSession = (event: SessionEvent, session: Session | undefined) => void

interface AgentOptions {
  service: string | URL
  fetch?: Fetch
  persistSession?: PersistSession
}

/** The answers to a refresh that end a session. Any other failure leaves it as it is. */
const REFUSALS = ['ExpiredToken', 'InvalidToken', 'AccountTakedown']

/** Talks to one service, as nobody or as one account. */
export class SessionAgent {
  readonly serviceUrl: URL
  /** The account's own data server, when that is another than the service. */
  pdsUrl?: URL
  session?: Session
  persistSession?: PersistSession
  /** The service that the data server hands the network's calls to: a DID, "#" and its id. */
  proxy?: string
  /** The labelers that the account subscribes to. */
  labelers: readonly string[] = []

  private readonly fetch?: Fetch
  private refreshing?: {token: string; done: Promise<void>}

  constructor({service, fetch, persistSession}: AgentOptions) {
    this.serviceUrl = new URL(service)
    this.fetch = fetch
    this.persistSession = persistSession
  }

  get did() {
    return this.session?.did
  }

  get hasSession() {
    return this.session !== undefined
  }

  get assertDid() {
    if (!this.session) throw new Error('Not logged in')
    return this.session.did
  }

  get dispatchUrl() {
    return this.pdsUrl ?? this.serviceUrl
  }

  async call<Id extends MethodId>(id: Id, ...args: CallArguments<Id>): Promise<Reply<Output<Id>>> {
    const session = this.session
    const ownAuthorization = Object.keys(args[1]?.headers ?? {}).some(
      name => name.toLowerCase() === 'authorization',
    )
    try {
      return await this.send(id, args, session?.accessJwt)
    } catch (error) {
      if (!session || ownAuthorization || !isXrpcError(error, 'ExpiredToken')) throw error
      if (this.session?.accessJwt === session.accessJwt) await this.refreshSession()
      if (this.session?.did !== session.did) throw error
      return this.send(id, args, this.session.accessJwt)
    }
  }

  /** Signs in with a password, or an app password. */
  async login(input: Input<'com.atproto.server.createSession'>) {
    const {authFactorToken, ...rest} = input
    const reply = await this.anonymous.call('com.atproto.server.createSession', {
      ...rest,
      authFactorToken: authFactorToken || undefined,
    })
    this.begin(reply.data)
    return reply
  }

  async createAccount(input: Input<'com.atproto.server.createAccount'>) {
    const reply = await this.anonymous.call('com.atproto.server.createAccount', input)
    this.begin(reply.data)
    return reply
  }

  /** Takes up a stored session and renews it at once. */
  async resumeSession(session: Session) {
    this.session = session
    await this.refreshSession()
  }

  /** Renews the tokens; callers that come while this runs share the one request. */
  refreshSession(): Promise<void> {
    const session = this.session
    if (!session) return Promise.reject(new Error('No session to refresh'))
    if (this.refreshing?.token === session.refreshJwt) return this.refreshing.done
    const mine = {
      token: session.refreshJwt,
      done: this.refresh(session).finally(() => {
        if (this.refreshing === mine) this.refreshing = undefined
      }),
    }
    this.refreshing = mine
    return mine.done
  }

  /** Forgets the session here at once, whatever the service then says to its end. */
  async logout() {
    const session = this.session
    this.session = undefined
    if (session) await this.callWithToken('com.atproto.server.deleteSession', session.refreshJwt)
  }

  /** Calls about the session itself go to the data server alone: no proxy, no labelers. */
  private callWithToken<
    Id extends 'com.atproto.server.refreshSession' | 'com.atproto.server.deleteSession',
  >(id: Id, token: string) {
    const headers = {authorization: `Bearer ${token}`}
    return new XrpcClient(this.dispatchUrl, this.fetch).request(id, undefined, {headers})
  }

  private get anonymous() {
    return new XrpcClient(this.serviceUrl, this.fetch)
  }

  private send<Id extends MethodId>(id: Id, args: CallArguments<Id>, token?: string) {
    const [input, options] = args
    const headers: Record<string, string | undefined> = {
      'atproto-accept-labelers': acceptLabelersHeader(this.labelers) || undefined,
      'atproto-proxy': this.proxy,
      authorization: token && `Bearer ${token}`,
    }
    for (const [name, value] of Object.entries(options?.headers ?? {})) {
      headers[name.toLowerCase()] = value
    }
    return new XrpcClient(this.dispatchUrl, this.fetch).request(id, input, {...options, headers})
  }

  private begin(answer: SessionAnswer) {
    this.session = toSession(answer)
    this.pdsUrl = findPds(answer.didDoc)
    this.persistSession?.('create', this.session)
  }

  private async refresh(before: Session) {
    try {
      const {data} = await this.callWithToken(
        'com.atproto.server.refreshSession',
        before.refreshJwt,
      )
      if (this.session?.refreshJwt !== before.refreshJwt) return
      if (data.did !== before.did) throw new Error('The service answered for another account')
      this.session = {...this.session, ...toSession(data)}
      this.pdsUrl = findPds(data.didDoc) ?? this.pdsUrl
      this.persistSession?.('update', this.session)
    } catch (error) {
      if (this.session?.refreshJwt !== before.refreshJwt) throw error
      if (isXrpcError(error, ...REFUSALS)) {
        this.session = undefined
        this.persistSession?.('expired', undefined)
      } else {
        this.persistSession?.('network-error', before)
      }
      throw error
    }
  }
}

/** What the answer doesn't say is left out, so that it can be laid over an older session. */
function toSession(answer: SessionAnswer): Session {
  const session: Session = {
    did: answer.did,
    handle: answer.handle,
    accessJwt: answer.accessJwt,
    refreshJwt: answer.refreshJwt,
    active: answer.active ?? true,
    status: answer.status,
  }
  if (answer.email !== undefined) session.email = answer.email
  if (answer.emailConfirmed !== undefined) session.emailConfirmed = answer.emailConfirmed
  if (answer.emailAuthFactor !== undefined) session.emailAuthFactor = answer.emailAuthFactor
  return session
}

/** The data server that an account's DID document names. */
export function findPds(didDoc: unknown): URL | undefined {
  const services = (didDoc as {service?: unknown} | undefined)?.service
  if (!Array.isArray(services)) return
  for (const {id, type, serviceEndpoint} of services) {
    const isPds = type === 'AtprotoPersonalDataServer' && String(id).endsWith('#atproto_pds')
    if (!isPds || !/^https?:\/\//.test(serviceEndpoint)) continue
    try {
      return new URL(serviceEndpoint)
    } catch {
      return
    }
  }
}
