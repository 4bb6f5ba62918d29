import type {GridFeed} from '@/state/feeds/queries/grids/grid-feed'
import {useLanguagePrefs} from '@/state/preferences'
import {FIRST_LOOK, type GridScope, topicQuery} from './scope'
import {useSearchGridPosts} from './search-grid'

/** Posts about an interest, as narrow as its tab's sentence says. */
export function useInterestGridPosts(
  interest: string,
  enabled: boolean,
  scope: GridScope = FIRST_LOOK,
): GridFeed {
  const {appLanguage} = useLanguagePrefs()
  const {query, since} = topicQuery(interest, appLanguage, scope)
  const span = since && scope.span
  return useSearchGridPosts({query, span, listingsTag: interest, enabled})
}

interface Wish {
  town: string
  /** A kind ("do:music"), or words. */
  what: string
  typed: string
}

/** Posts about what to do in a town. They wait for the tab's sentence. */
export function useDoGridPosts(enabled: boolean, wish: Wish, hasAction: boolean): GridFeed {
  const query = doQuery(wish)
  const feed = useSearchGridPosts({query, enabled: enabled && query !== ''})
  return enabled && !hasAction ? {...feed, isLoading: true} : feed
}

export function doQuery({town, what, typed}: Wish): string {
  if (!town) return ''
  const wish = what.startsWith('do:') ? '' : what
  return [typed.trim() || wish, town].filter(Boolean).join(' ')
}
