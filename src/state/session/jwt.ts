import {logger} from '@/logger'
import type {SessionAccount} from '@/state/persisted'

interface Claims {
  /** Seconds since the epoch. */
  exp?: number
  iat?: number
  scope?: string
}

/**
 * Reads the app's own tokens without checking who signed them: good for their times and their kind,
 * never for a right of access. Nothing when the text is no token.
 */
export function readClaims(jwt: string): Claims | undefined {
  const [, payload = ''] = jwt.split('.')
  try {
    return JSON.parse(atob(payload.replace(/-/g, '+').replace(/_/g, '/'))) ?? undefined
  } catch {
    return undefined
  }
}

/** A token that can't be read, or doesn't say when it ends, counts as expired. */
export function isJwtExpired(jwt: string): boolean {
  const claims = readClaims(jwt)
  if (!claims) logger.error('session: could not decode jwt')
  return !claims?.exp || Math.floor(Date.now() / 1000) >= claims.exp
}

export function isSessionExpired({accessJwt}: Pick<SessionAccount, 'accessJwt'>): boolean {
  return !accessJwt || isJwtExpired(accessJwt)
}

/** For pages that an app password may not open; nothing in the app asks by now. */
export function isAppPassword(jwt: string): boolean {
  return readClaims(jwt)?.scope === 'com.atproto.appPass'
}

/** The account waits for its turn: the service is full. */
export function isSignupQueued(accessJwt: string | undefined): boolean {
  return !!accessJwt && readClaims(accessJwt)?.scope === 'com.atproto.signupQueued'
}
