import {useInfiniteQuery, useMutation, useQueryClient} from '@tanstack/react-query'
import {LIBRARY_QUERY_KEYS as KEYS} from '@/lib/library/api/keys'
import {getLibraryBookmarks, toggleLibraryBookmark} from '@/lib/library/api/requests'
import type {LibraryDocument} from '@/lib/library/api/types'
import {isShelfSlug} from '@/lib/library/shelf'
import {toggle, whileSignedIn} from '@/state/cache/toggle'
import {STALE} from '@/state/queries'
import {documentKey} from './documents'
import {nextLibraryPage} from './pages'

export const useLibraryBookmarksQuery = () =>
  useInfiniteQuery({
    queryKey: [KEYS.bookmarks],
    queryFn: ({pageParam}) => getLibraryBookmarks(pageParam),
    initialPageParam: undefined as string | undefined,
    getNextPageParam: nextLibraryPage,
    staleTime: STALE.MINUTES.ONE,
  })

/** The server only turns it round: after a lost answer that was the wrong way. */
async function write(slug: string, isOn: boolean) {
  const {bookmarked = isOn} = await toggleLibraryBookmark(slug)
  return bookmarked === isOn ? isOn : ((await toggleLibraryBookmark(slug)).bookmarked ?? isOn)
}

/** Saves a document, or takes it from the saved ones. It shows at once. */
export function useLibraryBookmarkMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    // The answer may have got lost, and not the change.
    onError: (_error, slug) => void queryClient.invalidateQueries({queryKey: documentKey(slug)}),
    async mutationFn(slug: string) {
      if (isShelfSlug(slug)) return void (await toggleLibraryBookmark(slug))
      const isCurrent = whileSignedIn()
      const key = documentKey(slug)
      const show = (isBookmarked: boolean) =>
        queryClient.setQueryData<LibraryDocument>(key, now => now && {...now, isBookmarked})
      const document = queryClient.getQueryData<LibraryDocument>(key)
      // The first answer is waited for: without it there is no text.
      if (document) await queryClient.cancelQueries({queryKey: key})
      const was = document?.isBookmarked ?? false
      show(!was)
      await toggle(`library bookmark ${slug}`, !was, {
        initialState: was,
        runMutation: (_, isOn) => write(slug, isOn),
        onSuccess(isBookmarked) {
          if (!isCurrent()) return
          show(isBookmarked)
          void queryClient.invalidateQueries({queryKey: [KEYS.bookmarks]})
        },
      })
    },
  })
}
