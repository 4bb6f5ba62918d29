import {SIG_API_PATH} from '@/lib/sig/engine/protocol'
import {readFriends, type SigFriendList} from '@/lib/sig/people/friends'
import {readPeople, type SigPersonRow} from '@/lib/sig/table/invites'
import {getMirvakApiClient, withQuery} from '../client'

interface Reader {
  get(path: string): Promise<unknown>
}

/** Whom the player follows here, and who follows the player. */
export async function askFriends(reader: Reader = getMirvakApiClient()): Promise<SigFriendList> {
  const asked = Date.now()
  const people = readFriends(await reader.get(`${SIG_API_PATH}/friends`))
  return {on: true, people, asked}
}

/** People by a part of their name. */
export async function searchPlayers(
  q: string,
  reader: Reader = getMirvakApiClient(),
): Promise<SigPersonRow[]> {
  return readPeople(await reader.get(withQuery(`${SIG_API_PATH}/people`, {q})))
}
