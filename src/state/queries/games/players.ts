import {useQuery} from '@tanstack/react-query'
import {unwrap} from '@/lib/api/mirvak/client'
import {getLeaderboard, getPlayer} from '@/lib/api/mirvak/games/players'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'

export function useLeaderboardQuery(board: 'xp' | 'chips') {
  const {hasSession} = useSession()
  return useQuery({
    queryKey: ['games-leaderboard', board],
    queryFn: async () => unwrap(await getLeaderboard(board)),
    enabled: hasSession,
    staleTime: STALE.MINUTES.ONE,
  })
}

/** Somebody else's games profile. */
export function usePlayerQuery(did: string | undefined) {
  const {hasSession} = useSession()
  return useQuery({
    queryKey: ['games-player', did],
    queryFn: async () => unwrap(await getPlayer(did!)) ?? null,
    enabled: hasSession && !!did,
    staleTime: STALE.MINUTES.ONE,
  })
}
