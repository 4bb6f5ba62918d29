/*
 * Sorts a typed email address and a failed request into the few cases that a caller has to tell
 * apart.
 */
import {isXrpcError} from '@/atproto/xrpc'
import {isEmailMaybeInvalid, validate} from '@/lib/strings/email-address'

/** "maybe": it can be sent, but looks mistyped. */
export type EmailCheck = 'invalid' | 'maybe' | 'valid'

type Domains = Parameters<typeof isEmailMaybeInvalid>[1]

export function checkEmail(email: string, domains: Domains | undefined): EmailCheck {
  if (!validate(email)) return 'invalid'
  // Until the domains are there, an address that passes `validate` counts as 'valid', so missing
  // data holds nobody up.
  return domains && isEmailMaybeInvalid(email, domains) ? 'maybe' : 'valid'
}

type BeginErrorCode = 'InvalidEmail' | 'DidTooLong' | 'other'

export function beginErrorCode(error: unknown): BeginErrorCode {
  if (isXrpcError(error, 'InvalidEmail')) return 'InvalidEmail'
  return isXrpcError(error, 'DidTooLong') ? 'DidTooLong' : 'other'
}
