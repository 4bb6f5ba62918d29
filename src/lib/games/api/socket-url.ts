import {IS_DEV, MIRVAK_WS_URL} from '@/env'

/**
 * Where the lines of games are opened. The address holds the token: it reaches no log. Only development
 * talks in the clear, and who stays at home.
 */
export function gamesSocketUrl(
  path: string,
  token: string,
  base = MIRVAK_WS_URL,
  mayBePlain = IS_DEV,
): string {
  const root = base.replace(/\/ws$/, '')
  const isSafe = root.startsWith('wss:') || new URL(root).hostname === 'localhost'
  if (!mayBePlain && !isSafe) throw new Error('Games need a safe line')
  return `${root}${path}?token=${encodeURIComponent(token)}`
}
