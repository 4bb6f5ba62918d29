import {isXrpcError} from '@/atproto/xrpc'
import type {SignupField} from '@/lib/account/sign-up'

/** The field that a refusal of the new account speaks of, if it speaks of one. */
export function refusedField(error: unknown): SignupField | undefined {
  if (!isXrpcError(error)) return
  if (/^(HandleNotAvailable|InvalidHandle|UnsupportedDomain)$/.test(error.error)) return 'handle'
  if (error.error === 'InvalidPassword') return 'password'
  if (error.error === 'InvalidPhoneTicket') return 'phone'
  if (/handle/i.test(error.message)) return 'handle'
  if (/e-?mail/i.test(error.message)) return 'email'
}
