import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {isXrpcError} from '@/atproto/xrpc'
import {MirvakApiError} from '@/lib/api/mirvak/client'

/** Why there is no profile to show, where trying again would not help. */
export function goneReason(error: unknown): MessageDescriptor | undefined {
  if (isXrpcError(error, 'AccountTakedown', 'AccountSuspended')) {
    return msg`This account was suspended.`
  }
  if (isXrpcError(error, 'AccountDeactivated')) {
    return msg`This account is deactivated. Its owner can bring it back.`
  }
  const isUnknownPlayer = error instanceof MirvakApiError && error.status === 404
  if (isUnknownPlayer || isXrpcError(error, 'InvalidRequest', 'HandleNotFound')) {
    return msg`There is no account with this name.`
  }
}
