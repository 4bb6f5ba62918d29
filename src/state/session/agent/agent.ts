/*
 * Ties the network's agent to one account or to a guest, and translates between its live session
 * and the account as it is stored. Session events pass through a replaceable handler: `prepare`
 * installs the one that reports for good, and `dispose` removes it together with the session.
 */
import {Agent} from '@/atproto/agent'
import {MIRVAK_SERVICE, PUBLIC_APPVIEW, ZUDI_SERVICE} from '@/atproto/services'
import type {Session, SessionEvent} from '@/atproto/session-agent'
import {isSameOrigin} from '@/lib/links/urls'
import type {SessionAccount} from '@/state/persisted'
import {addSessionErrorLog} from '../debug-log'
import {isSignupQueued} from '../jwt'
import {agentFetch} from './fetch'

export type OnSessionChange = (agent: ZizaRidEdedo, did: string, event: SessionEvent) => void

export interface PreparedAgent {
  account: SessionAccount
  agent: ZizaRidEdedo
}

/** The agent of one account, or of a guest. */
export class ZizaRidEdedo extends Agent {
  persistSessionHandler?: (event: SessionEvent) => void
  private renewal?: Promise<void>

  constructor({service}: {service: string}) {
    super({service, fetch: agentFetch})
    // The handler is looked up at each event, so it can be set, replaced or removed later; without
    // one, the event is dropped.
    this.persistSession = event => this.persistSessionHandler?.(event)
  }

  /** Once ready, the agent's account is taken and every later change of its session reported. */
  async prepare({
    resolvers,
    onSessionChange,
  }: {
    resolvers: Promise<unknown>[]
    onSessionChange: OnSessionChange
  }): Promise<PreparedAgent> {
    await Promise.all(resolvers)
    // Read only after the wait, so that tokens renewed meanwhile are in the account. The session
    // may also have ended by then.
    const account = agentToSessionAccount(this)
    if (!account) throw new Error('The session ended while the agent was prepared')
    this.persistSessionHandler = event => {
      onSessionChange(this, account.did, event)
      if (event !== 'create' && event !== 'update') addSessionErrorLog(account.did, event)
    }
    return {account, agent: this}
  }

  override refreshSession(): Promise<void> {
    const renewal = super.refreshSession()
    this.renewal = renewal
    const done = () => {
      // A renewal that settles late must not clear a newer one, which `dispose` would then fail to
      // wait for.
      if (this.renewal === renewal) this.renewal = undefined
    }
    // Handling both outcomes keeps a failure from surfacing here as an unhandled rejection; the
    // caller still gets it from `renewal`.
    renewal.then(done, done)
    return renewal
  }

  /**
   * For an agent that is no longer current. New tokens that are on their way are still saved: the
   * service soon stops taking the old ones, and the account would be signed out.
   */
  dispose() {
    const forget = () => {
      this.session = undefined
      this.persistSessionHandler = undefined
    }
    if (this.renewal) this.renewal.then(forget, forget)
    else forget()
  }
}

export function createPublicAgent(): ZizaRidEdedo {
  return new ZizaRidEdedo({service: PUBLIC_APPVIEW})
}

let publicAgent: ZizaRidEdedo | undefined

export function getSharedPublicAgent(): ZizaRidEdedo {
  publicAgent ??= createPublicAgent()
  return publicAgent
}

export function agentToSessionAccount(agent: Agent): SessionAccount | undefined {
  const {session, serviceUrl, pdsUrl} = agent
  // A guest, or an agent whose session has ended, has no account.
  if (!session) return
  return {
    service: serviceUrl.toString(),
    did: session.did,
    handle: session.handle,
    email: session.email,
    emailConfirmed: session.emailConfirmed ?? false,
    emailAuthFactor: session.emailAuthFactor ?? false,
    refreshJwt: session.refreshJwt,
    accessJwt: session.accessJwt,
    signupQueued: isSignupQueued(session.accessJwt),
    active: session.active,
    status: session.status,
    pdsUrl: pdsUrl?.toString(),
    isSelfHosted: ![ZUDI_SERVICE, MIRVAK_SERVICE].some(main =>
      isSameOrigin(serviceUrl.toString(), main),
    ),
  }
}

/**
 * Missing tokens become empty texts, and an unknown `active` counts as true. The session has no
 * place for `pdsUrl`: whoever restores an agent sets that on it separately.
 */
export function sessionAccountToSession(account: SessionAccount): Session {
  return {
    did: account.did,
    handle: account.handle,
    accessJwt: account.accessJwt ?? '',
    refreshJwt: account.refreshJwt ?? '',
    email: account.email,
    emailConfirmed: account.emailConfirmed,
    emailAuthFactor: account.emailAuthFactor,
    active: account.active ?? true,
    status: account.status,
  }
}
