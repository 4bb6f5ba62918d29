import {getMirvakApiClient, withQuery} from '@/lib/api/mirvak/client'
import {SIG_API_PATH} from '@/lib/voz/engine/protocol'
import {readFriends, type SigFriendList} from '@/lib/voz/people/friends'
import {readPeople, type SigPersonRow} from '@/lib/voz/table/invites'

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
