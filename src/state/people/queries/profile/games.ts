import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {unwrap} from '@/lib/api/mirvak/client'
import {getPlayer} from '@/lib/games/api/players'

/** The games edition knows people by their games profile alone. */
export async function readDodaProfile(actor: string): Promise<ProfileViewDetailed | undefined> {
  const player = unwrap(await getPlayer(actor))
  if (!player?.did) return
  return {
    did: player.did,
    handle: player.handle ?? '',
    displayName: player.displayName,
    description: player.bio,
    avatar: player.avatar ?? player.avatarUrl,
  }
}
