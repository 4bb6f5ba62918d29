/*
 * Reads and changes the playlists of accounts. Each account has one cached list, and the hooks for
 * reading only select from it, so they share its requests and its updates. Creating, deleting and
 * taking out patch that list at once and then have it read again; adding only has it read again.
 * Changes to what a playlist holds also refresh the feed made of it.
 */
import {
  type QueryClient,
  queryOptions,
  useMutation,
  useQuery,
  useQueryClient,
} from '@tanstack/react-query'
import {orGone} from '@/lib/api/mirvak/missing'
import {createKeyed} from '@/lib/api/mirvak/request'
import {
  addToPlaylist,
  createPlaylist,
  deletePlaylist,
  getPlaylistsByDid,
  type Playlist,
  removeFromPlaylist,
} from '@/lib/videos/api/playlists'
import {RQKEY_ROOT} from '@/state/feeds/queries/keys'
import {keepIntent} from '@/state/kept-intents'
import {STALE} from '@/state/queries'
import {truncateAndInvalidate} from '@/state/queries/truncate'
import {useSession} from '@/state/session'
import {useSureMutation} from '@/state/trade/queries/sure'

const PLAYLISTS = 'playlists-of'
/**
 * The shared first part lets `useReread` reach the lists of all accounts at once, while the did
 * picks a single one.
 */
const keyOf = (did: string | undefined) => [PLAYLISTS, did]

/** For whoever is signed in. */
export const playlistsOf = (did: string | undefined, hasSession: boolean) =>
  queryOptions({
    queryKey: keyOf(did),
    // `enabled` holds the query back while there is no did, which is what the `!` relies on.
    queryFn: () => getPlaylistsByDid(did!),
    staleTime: STALE.MINUTES.FIVE,
    enabled: hasSession && did !== undefined,
  })

function usePlaylists<Selected>(
  did: string | undefined,
  select: (playlists: Playlist[]) => Selected,
) {
  const {hasSession} = useSession()
  return useQuery({...playlistsOf(did, hasSession), select})
}

/**
 * A missing count is taken as 0, so such a playlist is left out.
 */
const withItems = (playlists: Playlist[]) => playlists.filter(({item_count = 0}) => item_count > 0)

/**
 * `toSorted` copies, which leaves the cached array as it was; playlists without a date come last.
 */
const newestFirst = (playlists: Playlist[]) =>
  playlists.toSorted((one, other) => (other.created_at ?? '').localeCompare(one.created_at ?? ''))

/** The playlists of an account that hold anything. */
export const usePlaylistsOfQuery = (did: string | undefined) => usePlaylists(did, withItems)

export const useOwnPlaylistsQuery = () =>
  usePlaylists(useSession().currentAccount?.did, newestFirst)

/** One playlist of an account, with what is in it. */
export const usePlaylistQuery = (did: string | undefined, id: string | undefined) =>
  usePlaylists(did, playlists => playlists.find(playlist => playlist.id === id))

/**
 * Has to give a new array and leave the old one alone, since that one is in the cache.
 */
type Change = (playlists: Playlist[]) => Playlist[]

/** Shows at once what the backend has done. */
function change(queryClient: QueryClient, did: string | undefined, to: Change) {
  // A list that was never read stays unread: patching it would pass off one new playlist as all of
  // them.
  queryClient.setQueryData<Playlist[]>(keyOf(did), playlists => playlists && to(playlists))
  void queryClient.invalidateQueries({queryKey: keyOf(did)})
}

const withoutItem =
  (id: string, gone: string): Change =>
  playlists =>
    playlists.map(playlist => {
      if (playlist.id !== id) return playlist
      const items = (playlist.items ?? []).filter(item => item.id !== gone)
      // The count follows the items: when the only one goes it becomes 0, and `withItems` drops
      // the playlist.
      return {...playlist, items, item_count: items.length}
    })

/** What failed may have been done all the same. */
const useReread = () => {
  const queryClient = useQueryClient()
  return () => void queryClient.invalidateQueries({queryKey: [PLAYLISTS]})
}

/** Whoever watches the playlist sees it as it is now. */
const refreshFeed = (queryClient: QueryClient, did: string | undefined, id: string) =>
  truncateAndInvalidate(queryClient, [RQKEY_ROOT, `playlist|${did}|${id}`])

const create = createKeyed(
  (playlist: {display_title: string; requestKey?: string}) => createPlaylist(playlist),
  keepIntent('playlist'),
)

export function useCreatePlaylistMutation() {
  const queryClient = useQueryClient()
  const did = useSession().currentAccount?.did
  return useMutation({
    async mutationFn(display_title: string): Promise<Playlist> {
      const made = await create({display_title})
      // `||` also replaces an empty did. The owner decides which cached list gets the new playlist
      // in `onSuccess`.
      return {...made, owner_did: made.owner_did || (did ?? '')}
    },
    onError: useReread(),
    // Where it is appended doesn't matter to the owner's view, which `newestFirst` sorts.
    onSuccess: made => change(queryClient, made.owner_did, playlists => [...playlists, made]),
  })
}

export function useDeletePlaylistMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: ({id}: {id: string; ownerDid: string}) => orGone(deletePlaylist(id)),
    onError: useReread(),
    // The answer isn't used; `ownerDid` is asked of the caller because it names the list to patch.
    onSuccess: (_, gone) =>
      change(queryClient, gone.ownerDid, playlists => playlists.filter(({id}) => id !== gone.id)),
  })
}

export function useAddToPlaylistMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: ({playlist, postUri}: {playlist: Playlist; postUri: string}) =>
      addToPlaylist(playlist.id, postUri),
    onSuccess(_, {playlist: {id, owner_did}}) {
      // Nothing is patched here: the new item shows once the list has been read again.
      void queryClient.invalidateQueries({queryKey: keyOf(owner_did)})
      void refreshFeed(queryClient, owner_did, id)
    },
  })
}

export function useSureAddToPlaylistMutation() {
  const add = useAddToPlaylistMutation()
  const {mutateAsync} = useSureMutation(
    add,
    async ({playlist: {id, owner_did}, postUri}) => {
      // Asks the backend and not the cache, which can be older than the add. A playlist that can't
      // be found counts as not having the post.
      const now = (await getPlaylistsByDid(owner_did)).find(one => one.id === id)
      return !!now?.items?.some(({post_uri}) => post_uri === postUri)
    },
    [PLAYLISTS],
  )
  // Only `mutateAsync` comes with the look at the backend; everything else in the result is that
  // of the plain add.
  return {...add, mutateAsync}
}

export function useRemoveFromPlaylistMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: ({playlist, itemId}: {playlist: Playlist; itemId: string}) =>
      orGone(removeFromPlaylist(playlist.id, itemId)),
    onError: useReread(),
    onSuccess(_, {playlist: {id, owner_did}, itemId}) {
      // The list and the feed are cached apart, so both have to be told.
      change(queryClient, owner_did, withoutItem(id, itemId))
      void refreshFeed(queryClient, owner_did, id)
    },
  })
}
