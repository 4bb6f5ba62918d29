/*
 * Looks a player up in the games API and reshapes the answer into a detailed profile, with an
 * empty handle where none is given.
 */
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'

interface Player {
  did: string
  handle?: string
  displayName?: string
  avatar?: string
  avatarUrl?: string
  bio?: string
}

/** The games edition knows people by their games profile alone. */
export async function readDodaProfile(actor: string): Promise<ProfileViewDetailed | undefined> {
  // The actor has to stay one path segment: did:web:a goes out as did%3Aweb%3Aa.
  const path = `/api/v1/games/players/${encodeURIComponent(actor)}`
  const player = unwrap(await getMirvakApiClient().get<Player | undefined>(path))
  if (!player?.did) return
  return {
    did: player.did,
    handle: player.handle ?? '',
    displayName: player.displayName,
    description: player.bio,
    avatar: player.avatar ?? player.avatarUrl,
  }
}
