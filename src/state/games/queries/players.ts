/*
 * Reads the games leaderboard and single players' profiles through React Query, for signed-in
 * people only. Names of others pass through named before they are cached, so a screen needn't
 * sanitize them again.
 */
import {useQuery} from '@tanstack/react-query'
import {unwrap} from '@/lib/api/mirvak/client'
import {getLeaderboard, getPlayer} from '@/lib/games/api/players'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'

/** People choose their names themselves. */
const named = <Person extends {displayName?: string}>(person: Person): Person => ({
  ...person,
  displayName: sanitizeDisplayName(person.displayName),
})

export function useLeaderboardQuery(board: 'xp' | 'chips') {
  const {hasSession} = useSession()
  return useQuery({
    queryKey: ['games-leaderboard', board],
    async queryFn() {
      const {rows, me} = unwrap(await getLeaderboard(board))
      // Only the rows are renamed; me is handed on as it came.
      return {rows: rows.map(named), me}
    },
    enabled: hasSession,
    // Whoever has just played, or won chips, looks where they stand now.
    staleTime: 0,
  })
}

/** Somebody else's games profile. */
export function usePlayerQuery(did: string | undefined) {
  const {hasSession} = useSession()
  return useQuery({
    queryKey: ['games-player', did],
    async queryFn() {
      // The did is there, since enabled keeps the query from running without one.
      const player = unwrap(await getPlayer(did!))
      // React Query takes undefined for a failure, so a missing player is cached as null.
      return player ? named(player) : null
    },
    enabled: hasSession && !!did,
    staleTime: STALE.MINUTES.ONE,
  })
}
