import type {Fetch} from '@/atproto/xrpc'
import {fetchWithin, limitFor} from '@/base/fetch-within'
import {withForeignBlobsFixed} from '@/lib/api/mirvak/blobHosts'
import {emitNetworkConfirmed, emitNetworkLost} from '@/state/shell/navigation/events'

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

/** The way of every request of an agent. It tells the app whether the network is there. */
export const agentFetch: Fetch = async (url, init) => {
  try {
    const [, method = ''] = url.match(/\/xrpc\/([^/?#]+)/) ?? []
    const request = OWN_METHODS.has(method) ? withoutProxy(init) : init
    const within = limitFor(init.body)
    const response = await fetchWithin(url, withForeignBlobsFixed, {...request, within})
    // The log-in page of a wifi answers everything, and is no service.
    const isPage = response.headers.get('content-type')?.startsWith('text/html')
    if (isPage) emitNetworkLost()
    else emitNetworkConfirmed()
    return response
  } catch (error) {
    // A request that was given up says nothing about the network.
    if (!init.signal?.aborted) emitNetworkLost()
    throw error
  }
}

function withoutProxy(init: RequestInit): RequestInit {
  const headers = new Headers(init.headers)
  headers.delete('atproto-proxy')
  return {...init, headers}
}
