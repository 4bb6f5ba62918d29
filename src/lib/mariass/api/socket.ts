import {gamesSocketUrl} from '@/lib/games/api/socket-url'

/** The address of the line to the card tables. */
export const socketUrl = (token: string, base?: string, mayBePlain?: boolean) =>
  gamesSocketUrl('/api/v1/mariass/ws', token, base, mayBePlain)
