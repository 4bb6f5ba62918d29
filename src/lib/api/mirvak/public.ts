import {fetchWithin, needsOwnForm} from '@/base/fetch-within'
import {isRecord, jsonOf} from '@/base/values'
import {MIRVAK_API_URL} from '@/env'
import {MirvakApiError, noReply} from './client'
import type {Wire} from './wire'

interface Options {
  /** How the failure begins that an HTTP status ends. */
  failure: string
  /** The sentences of statuses that have a meaning of their own. */
  statuses?: Record<number, string>
  within?: number
}

/** Reads what everybody may see, without a token and before any sign-in. */
export async function publicGet(
  path: string,
  {failure, statuses = {}, within}: Options,
): Promise<Wire> {
  const read = async (reply: Response) => {
    const {status, ok} = reply
    if (ok) return reply.json()
    // A path that the backend lacks may be told with a page.
    const isOwn = status === 404 || isRecord(jsonOf(await reply.text()))
    if (!isOwn && needsOwnForm(status)) throw noReply()
    throw new MirvakApiError(statuses[status] ?? `${failure}: ${status}`, status)
  }
  const headers = {'Content-Type': 'application/json'}
  const body = await fetchWithin(MIRVAK_API_URL + path, read, {headers, within})
  if (!isRecord(body)) throw new MirvakApiError('Not a reply', 0, 'NETWORK_ERROR')
  return body
}
