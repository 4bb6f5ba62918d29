import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {isJwtExpired} from '../jwt'

/** The backend's token of an account that is in use, while it is good. */
export function backendTokenOf(did: string): string | undefined {
  const client = getMirvakApiClient()
  const token = client.getCurrentDid() === did && client.getJwtToken()
  return token && !isJwtExpired(token) ? token : undefined
}
