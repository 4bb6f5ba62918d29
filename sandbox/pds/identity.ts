import {XrpcError} from '../http/errors'
import {type Family, open} from '../http/xrpc'

const resolveHandle = open(({world, input}) => {
  const account = world.accounts.find(input.text('handle'))
  if (!account) throw new XrpcError('HandleNotFound', 'Unable to resolve handle')
  return {did: account.did}
})

export const identity: Family = {
  'com.atproto.identity.resolveHandle': resolveHandle,
}
