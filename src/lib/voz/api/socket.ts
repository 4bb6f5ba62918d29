import {gamesSocketUrl} from '@/lib/games/api/socket-url'
import {SIG_API_PATH} from '@/lib/voz/engine/protocol'

/** The address of the line to the tables. */
export const sigSocketUrl = (token: string, base?: string, mayBePlain?: boolean) =>
  gamesSocketUrl(`${SIG_API_PATH}/ws`, token, base, mayBePlain)
