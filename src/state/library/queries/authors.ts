/*
 * Reads single authors and the list of followed ones, and follows or leaves an author with the
 * change shown in that list before the server has answered. What a press means is taken from the
 * cached list, and the list is asked for if there is none. After a success the list is marked
 * stale, so that the server's own order and content replace the guess.
 */
import {type QueryClient, useMutation, useQuery, useQueryClient} from '@tanstack/react-query'
import {LIBRARY_QUERY_KEYS as KEYS} from '@/lib/library/api/keys'
import {getFollowedAuthors, getLibraryAuthor, toggleFollowAuthor} from '@/lib/library/api/requests'
import type {LibraryAuthor} from '@/lib/library/api/types'
import {toggle, whileSignedIn} from '@/state/cache/toggle'
import {STALE} from '@/state/queries'

const FOLLOWED = [KEYS.followedAuthors]

export const useLibraryAuthorQuery = (slug: string) =>
  useQuery({
    queryKey: [KEYS.author, slug],
    queryFn: () => getLibraryAuthor(slug),
    enabled: slug !== '',
    staleTime: STALE.MINUTES.FIVE,
  })

export const useFollowedAuthorsQuery = () =>
  useQuery({
    queryKey: FOLLOWED,
    queryFn: () => getFollowedAuthors(),
    staleTime: STALE.MINUTES.ONE,
  })

/**
 * Looks in the authors that the featured page brought, then in the author's own page. If neither
 * is loaded the follow still goes out, but nothing can be shown for it.
 */
const knownAuthor = (queryClient: QueryClient, slug: string) =>
  queryClient.getQueryData<LibraryAuthor[]>([KEYS.authors])?.find(author => author.slug === slug) ??
  queryClient.getQueryData<LibraryAuthor>([KEYS.author, slug])

function show(queryClient: QueryClient, author: LibraryAuthor, isFollowed: boolean) {
  queryClient.setQueryData<LibraryAuthor[]>(FOLLOWED, list => {
    // Stays undefined while no list is loaded, which leaves the cache untouched: a list of this
    // one author would pass for the whole.
    const others = list?.filter(({slug}) => slug !== author.slug)
    return others && isFollowed ? [author, ...others] : others
  })
}

/** Follows an author, or no longer. It shows at once. */
export function useFollowAuthorMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    async mutationFn(slug: string) {
      const isCurrent = whileSignedIn()
      const find = (list?: LibraryAuthor[]) => list?.find(author => author.slug === slug)
      const list = queryClient.getQueryData<LibraryAuthor[]>(FOLLOWED)
      // A refetch under way could land later and overwrite what is shown. With no list yet, the
      // first load is left to finish.
      if (list) await queryClient.cancelQueries({queryKey: FOLLOWED})
      // Judged by the list at the time of the press: without one the wish is to follow, even if
      // the list fetched next already has the author.
      const isOn = !find(list)
      // The server only turns it round, so one must know how it is.
      const followed = find(list ?? (await getFollowedAuthors()))
      const author = followed ?? knownAuthor(queryClient, slug)
      const showAs = (isFollowed: boolean) => author && show(queryClient, author, isFollowed)
      showAs(isOn)
      await toggle(`library author ${slug}`, isOn, {
        initialState: !!followed,
        async runMutation(isFollowed, isOn) {
          // If both are true already, a request would turn the follow off, so none is sent.
          if (isFollowed !== isOn) await toggleFollowAuthor(slug)
          return isOn
        },
        onSuccess(isFollowed) {
          if (!isCurrent()) return
          showAs(isFollowed)
          void queryClient.invalidateQueries({queryKey: FOLLOWED})
        },
      })
    },
  })
}
