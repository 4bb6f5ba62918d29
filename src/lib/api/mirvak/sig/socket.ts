import {IS_DEV, MIRVAK_WS_URL} from '@/env'
import {SIG_API_PATH} from '@/lib/sig/engine/protocol'

/** The address holds the token: it reaches no log. Only a build for development talks in the clear. */
export function sigSocketUrl(token: string, base = MIRVAK_WS_URL, mayBePlain = IS_DEV): string {
  const root = base.replace(/\/ws$/, '')
  if (!mayBePlain && !root.startsWith('wss:')) throw new Error('Games need a safe line')
  return `${root}${SIG_API_PATH}/ws?token=${encodeURIComponent(token)}`
}
