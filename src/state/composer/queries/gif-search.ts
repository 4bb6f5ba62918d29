import {keepPreviousData, useInfiniteQuery} from '@tanstack/react-query'
import {searchGifs} from '@/lib/api/gifs'
import {useLanguagePrefs} from '@/state/preferences'
import {STALE} from '@/state/queries'

/** GIFs for these words, page by page. What was found before stays until they are there. */
export function useGifSearch(words: string) {
  const {appLanguage: language} = useLanguagePrefs()
  return useInfiniteQuery({
    queryKey: ['gif-search', language, words],
    staleTime: STALE.MINUTES.FIVE,
    placeholderData: keepPreviousData,
    queryFn: ({pageParam: cursor}: {pageParam: string | undefined}) =>
      searchGifs({words, cursor, language}),
    initialPageParam: undefined,
    getNextPageParam: ({cursor}) => cursor,
  })
}
