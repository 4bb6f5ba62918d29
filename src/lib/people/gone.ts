import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {isXrpcError} from '@/atproto/xrpc'
import {MirvakApiError} from '@/lib/api/mirvak/client'

export interface GoneReason {
  title: MessageDescriptor
  message?: MessageDescriptor
}

/** Why there is no profile to show, where trying again would not help. */
export function goneReason(error: unknown): GoneReason | undefined {
  if (isXrpcError(error, 'AccountTakedown', 'AccountSuspended')) {
    return {title: msg`This account was suspended`}
  }
  if (isXrpcError(error, 'AccountDeactivated')) {
    return {title: msg`This account is deactivated`, message: msg`Its owner can bring it back.`}
  }
  const isUnknownPlayer = error instanceof MirvakApiError && error.status === 404
  if (isUnknownPlayer || isXrpcError(error, 'InvalidRequest', 'HandleNotFound')) {
    return {title: msg`There is no account with this name`}
  }
}
