import {useQuery} from '@tanstack/react-query'
import {getPlaylistsByDid} from '@/lib/api/mirvak/playlists'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'

/** The playlists of an account that hold anything. */
export function usePlaylistsOfQuery(did: string) {
  const {hasSession} = useSession()
  return useQuery({
    queryKey: ['playlists-of', did],
    queryFn: () => getPlaylistsByDid(did),
    select: playlists => playlists.filter(({item_count = 0}) => item_count > 0),
    staleTime: STALE.MINUTES.FIVE,
    enabled: hasSession,
  })
}
