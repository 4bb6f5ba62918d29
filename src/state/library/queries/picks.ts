/*
 * Reads the library's picks in the app's language, which is part of the key, so each language is
 * fetched and kept apart.
 */
import {useQuery} from '@tanstack/react-query'
import {getLibraryPicks} from '@/lib/assistant/api/ask-hub'
import {useLanguagePrefs} from '@/state/preferences'
import {STALE} from '@/state/queries'

/** What the library would have somebody read now. */
export function useLibraryPicksQuery() {
  const lang = useLanguagePrefs().appLanguage
  return useQuery({
    queryKey: ['library-picks', lang],
    queryFn: () => getLibraryPicks({lang}),
    staleTime: STALE.MINUTES.THIRTY,
  })
}
