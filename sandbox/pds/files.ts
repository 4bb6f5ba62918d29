import {XrpcError} from '../http/errors'
import {type Family, open} from '../http/xrpc'
import {pictureAnswer} from '../pictures/answer'
import {serviceOf} from './session'

/** A server gives out the files of its own accounts only. */
const getBlob = open(({world, service, input}) => {
  const owner = world.accounts.get(input.text('did'))
  const file = world.repos.file(input.text('cid'))
  if (!file || !owner || serviceOf(owner) !== service) {
    throw new XrpcError('BlobNotFound', 'Blob not found')
  }
  return pictureAnswer(file)
})

export const files: Family = {'com.atproto.sync.getBlob': getBlob}
