import {APPVIEW} from '../families'
import {XrpcError} from '../http/errors'
import type {CheckRoute} from '../http/xrpc'
import {
  CHAT_DID,
  FEED_GENERATOR_DID,
  FEED_SERVICE_DID,
  PUBLIC_APPVIEW_DID,
} from '../world/identities'
import type {World} from '../world/world'

const REPORT = 'com.atproto.moderation.createReport'
const INTERACTIONS = 'app.zudi.feed.sendInteractions'

const ofAppView = new Set(APPVIEW.flatMap(family => Object.keys(family)))
const isForAppView = (name: string) =>
  ofAppView.has(name) && name !== REPORT && name !== INTERACTIONS

/**
 * What stands behind a data server, by the id at the end of the header "atproto-proxy". Without the
 * header a call goes to the AppView, which has never heard of chats, reports or interactions.
 */
export function routesOf(world: World): CheckRoute {
  const isLabeler = (did: string) => world.repos.get(`at://${did}/app.zudi.labeler.service/self`)
  const isAppView = (did: string) => did === PUBLIC_APPVIEW_DID
  const isGenerator = (did: string) => [FEED_SERVICE_DID, FEED_GENERATOR_DID].includes(did)
  const services: Record<string, [is: (did: string) => unknown, takes: (name: string) => boolean]> =
    {
      zudi_appview: [isAppView, isForAppView],
      zudi_notif: [isAppView, name => /\.(un)?registerPush$/.test(name)],
      zudi_chat: [did => did === CHAT_DID, name => name.startsWith('chat.zudi.')],
      zudi_fg: [isGenerator, name => name === INTERACTIONS],
      atproto_labeler: [isLabeler, name => name === REPORT],
    }
  const needsService = (name: string) =>
    name.startsWith('chat.zudi.') || name === REPORT || name === INTERACTIONS

  return (name, header) => {
    if (!header) {
      if (!needsService(name)) return
      throw new XrpcError('InvalidRequest', `No service configured for ${name}`)
    }
    const [did, id = ''] = header.split('#')
    const [is, takes] = services[id] ?? []
    if (!is?.(did)) throw new XrpcError('InvalidRequest', `could not resolve proxy did: ${header}`)
    if (!takes?.(name)) {
      throw new XrpcError('MethodNotImplemented', `${header} has no method ${name}`, 501)
    }
  }
}
