import type {GameRoom} from '@/lib/games/api/rooms'
import type {HostedPerson} from '@/lib/voz/hosted/sides'

/** Who is in a room, and on which side. */
export const peopleIn = ({people}: GameRoom) =>
  people.map(
    ({did, name = '', avatar = null, team = null, away}): HostedPerson => ({
      did,
      name,
      avatar,
      team,
      away,
    }),
  )
