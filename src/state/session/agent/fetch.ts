import type {Fetch} from '@/atproto/xrpc'
import {withForeignBlobsFixed} from '@/lib/api/mirvak/blobHosts'
import {emitNetworkConfirmed, emitNetworkLost} from '../network-events'

/**
 * What the account's data server answers itself. All other methods may name a service that it hands
 * them to, reports and feed interactions among them.
 */
const OWN_METHODS = new Set([
  'app.zudi.actor.getPreferences',
  'app.zudi.actor.putPreferences',
  'com.atproto.identity.resolveHandle',
  'com.atproto.identity.updateHandle',
  'com.atproto.repo.applyWrites',
  'com.atproto.repo.createRecord',
  'com.atproto.repo.deleteRecord',
  'com.atproto.repo.describeRepo',
  'com.atproto.repo.getRecord',
  'com.atproto.repo.listRecords',
  'com.atproto.repo.putRecord',
  'com.atproto.repo.uploadBlob',
  'com.atproto.server.activateAccount',
  'com.atproto.server.confirmEmail',
  'com.atproto.server.createAppPassword',
  'com.atproto.server.deactivateAccount',
  'com.atproto.server.deleteAccount',
  'com.atproto.server.deleteSession',
  'com.atproto.server.describeServer',
  'com.atproto.server.getServiceAuth',
  'com.atproto.server.getSession',
  'com.atproto.server.listAppPasswords',
  'com.atproto.server.refreshSession',
  'com.atproto.server.requestAccountDelete',
  'com.atproto.server.requestEmailConfirmation',
  'com.atproto.server.requestEmailUpdate',
  'com.atproto.server.requestPasswordReset',
  'com.atproto.server.resetPassword',
  'com.atproto.server.revokeAppPassword',
  'com.atproto.server.updateEmail',
  'com.atproto.temp.checkSignupQueue',
])

const REQUEST_LIMIT_MS = 30_000

/** The way of every request of an agent. It tells the app whether the network is there. */
export const agentFetch: Fetch = async (url, init) => {
  try {
    const [, method = ''] = url.match(/\/xrpc\/([^/?#]+)/) ?? []
    const request = OWN_METHODS.has(method) ? withoutProxy(init) : init
    const response = await withinLimit(request, async signal =>
      withForeignBlobsFixed(await fetch(url, {...request, signal})),
    )
    emitNetworkConfirmed()
    return response
  } catch (error) {
    // A request that was given up says nothing about the network.
    if (!init.signal?.aborted) emitNetworkLost()
    throw error
  }
}

/** A service that says nothing counts as not reached. Files may take as long as they need. */
async function withinLimit<T>(
  {signal, body}: RequestInit,
  run: (signal: AbortSignal) => Promise<T>,
) {
  const limit = new AbortController()
  const giveUp = () => limit.abort()
  if (signal?.aborted) giveUp()
  signal?.addEventListener('abort', giveUp)
  const isFile = body !== undefined && typeof body !== 'string'
  const timer = isFile ? undefined : setTimeout(giveUp, REQUEST_LIMIT_MS)
  try {
    return await run(limit.signal)
  } catch (error) {
    if (!limit.signal.aborted || signal?.aborted) throw error
    throw new Error('Network request failed: no answer in time', {cause: error})
  } finally {
    clearTimeout(timer)
    signal?.removeEventListener('abort', giveUp)
  }
}

function withoutProxy(init: RequestInit): RequestInit {
  const headers = new Headers(init.headers)
  headers.delete('atproto-proxy')
  return {...init, headers}
}
