import {XrpcError} from '../http/errors'
import {type Family, open} from '../http/xrpc'
import {filmBytes} from '../outside/film-files'
import {pictureAnswer} from '../pictures/answer'
import {serviceOf} from './session'

/** A server gives out the files of its own accounts only. */
const getBlob = open(async ({world, service, input}) => {
  const owner = world.accounts.get(input.text('did'))
  const file = world.repos.file(input.text('cid'))
  if (!file || !owner || serviceOf(owner) !== service) {
    throw new XrpcError('BlobNotFound', 'Blob not found')
  }
  if (!file.mimeType.startsWith('video/')) return pictureAnswer(file)
  const video = await filmBytes(file)
  if (!video) throw new XrpcError('BlobNotFound', 'Blob not found')
  const headers = {'access-control-allow-origin': '*', 'content-type': file.mimeType}
  return new Response(video as BodyInit, {headers})
})

export const files: Family = {'com.atproto.sync.getBlob': getBlob}
