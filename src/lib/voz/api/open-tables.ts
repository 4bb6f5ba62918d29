import {isRecord} from '@/base/values'
import {IS_GAMES_APP} from '@/env'
import {apiCall} from '@/lib/api/mirvak/request'
import {SIG_API_PATH} from '@/lib/voz/engine/protocol'
import {sigClientCaps} from './caps'

export function openTablesPath(caps = sigClientCaps(), gamesApp = IS_GAMES_APP): string {
  const query = [caps.length > 0 && `caps=${caps.join(',')}`, gamesApp && 'watch=1'].filter(Boolean)
  return `${SIG_API_PATH}/tables/open${query.length ? `?${query.join('&')}` : ''}`
}

export async function listSigOpenTables(): Promise<unknown[]> {
  const answer = await apiCall('GET', openTablesPath())
  const tables = isRecord(answer) ? answer.tables : undefined
  // Many backends write an empty list as null.
  if (tables === null) return []
  if (!Array.isArray(tables)) throw new Error('no tables')
  return tables
}
