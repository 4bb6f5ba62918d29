import {AuthFactorTokenRequiredError, isXrpcError} from '@/atproto/xrpc'
import {isNetworkError, kindOf} from '@/lib/errors/kinds'

type SignInFailure =
  'code-needed' | 'wrong-code' | 'wrong-credentials' | 'unreachable' | 'trouble' | 'other'

/** Why a hosting service did not do what a form for guests asked of it. */
export function failureOf(error: unknown): SignInFailure {
  if (error instanceof AuthFactorTokenRequiredError) return 'code-needed'
  const text = String(error)
  // A code that came too late is told by its name.
  if (text.includes('Token is invalid') || isXrpcError(error, 'ExpiredToken')) return 'wrong-code'
  if (text.includes('Authentication Required') || text.includes('Invalid identifier or password')) {
    return 'wrong-credentials'
  }
  // Nobody can be reached at an address that is none, either.
  if (isNetworkError(error) || /invalid url/i.test(text)) return 'unreachable'
  // What a broken service says of itself helps nobody.
  return kindOf(error) === 'trouble' ? 'trouble' : 'other'
}
