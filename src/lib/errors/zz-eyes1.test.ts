/*
 * Prints, for a long list of thrown values, their plain string beside what cleanError makes of it,
 * for a person to read. It asserts nothing, so it fails only when something throws.
 */
import {i18n} from '@lingui/core'
import {test} from 'vitest'
import {XrpcError} from '@/atproto/xrpc'
import {MirvakApiError} from '../api/mirvak/client'
import {cleanError} from './texts'
test('x', () => {
  // cleanError translates through this same shared i18n, so a locale is made active before the
  // loop.
  i18n.loadAndActivate({locale: 'en', messages: {}})
  // The error renamed TimeoutError is told by its name: kindOf finds that in its table before
  // looking at the text "x", so the network message comes out.
  for (const e of [new Error('getPostThreadV2 failed: 500'), new Error('getPostThreadV2 failed: 404'), new Error('getPostThreadV2 failed: no thread'), new Error('Interest feed is empty'), new Error('No data'), new Error('Post not found'), new Error('Profile not found'), new Error('Nothing can be shown of at://x'), new XrpcError(400,'InvalidRequest','Unable to resolve handle'), new XrpcError(501,'MethodNotImplemented','x'), new XrpcError(404,'HTTP 404',''), new XrpcError(403,'HTTP 403',''), new MirvakApiError('Not found',404,'NOT_FOUND'), new MirvakApiError('محجوز',409,'X'), new MirvakApiError('Complet', 409), new XrpcError(1,'NetworkError','No answer in time'), Object.assign(new Error('x'), {name:'TimeoutError'}), new Error('Not signed in'), new Error('No space left'), new XrpcError(413,'PayloadTooLarge','request entity too large'), new MirvakApiError('Request failed', 400), new MirvakApiError('Too many requests', 429), new MirvakApiError('Your session has been cancelled by the host', 409), new Error('This feed is empty'), {name:'CanceledError'}])
    console.log(JSON.stringify([String(e), cleanError(e)]))
})
