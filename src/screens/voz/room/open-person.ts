import type {SigPerson} from '@/lib/voz/table/record'
import type {GameRoomHook} from '@/state/games/rooms/useGameRoom'
import {openSigProfile} from '@/state/voz/profile-target'

/** Shows who somebody in a room is. There the host can also take them out. */
export function openPerson({me, room, kick}: GameRoomHook, person: SigPerson, departed = false) {
  if (!room) return
  const {code, host: owner} = room
  if (person.did === me) return openSigProfile({kind: 'me', atGame: 'table', table: code})
  const at = {
    game: 'sig' as const,
    code,
    owner,
    departed,
    heard: () => [],
    ...(!departed && kick && {kick}),
  }
  openSigProfile({kind: 'person', ...person, at})
}
