import {MIRVAK_SERVICE, ZUDI_SERVICE} from '@/atproto/services'
import {isSameOrigin} from '@/lib/links/urls'

export interface SessionMetadata {
  did: string
  /** Hosted by the network's or the own main service, as against a server of one's own. */
  isZudiPds: boolean
}

export function accountToSessionMetadata(
  account: {did: string; service: string} | undefined,
): SessionMetadata | undefined {
  if (!account) return undefined
  const {did, service} = account
  return {did, isZudiPds: [ZUDI_SERVICE, MIRVAK_SERVICE].some(main => isSameOrigin(service, main))}
}
