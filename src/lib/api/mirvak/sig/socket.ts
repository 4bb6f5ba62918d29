import {SIG_API_PATH} from '@/lib/sig/engine/protocol'
import {gamesSocketUrl} from '../games/socket-url'

/** The address of the line to the tables. */
export const sigSocketUrl = (token: string, base?: string, mayBePlain?: boolean) =>
  gamesSocketUrl(`${SIG_API_PATH}/ws`, token, base, mayBePlain)
