/*
 * Reads the library through cached queries: lists and topics page by page, and single documents
 * with what belongs to their text. A document that is opened from the unfiltered list shows the
 * list's entry until the whole has come, while bought texts, told by their slug, are resolved
 * through the shelf. The featured query also fills the cache of authors that following draws on.
 * Queries that take a slug or an id stay idle while it is empty.
 */
import {
  type InfiniteData,
  type QueryClient,
  useInfiniteQuery,
  useQuery,
  useQueryClient,
} from '@tanstack/react-query'
import {LIBRARY_QUERY_KEYS as KEYS} from '@/lib/library/api/keys'
import {
  type DocumentFilters,
  getDocumentEntities,
  getDocumentQuotes,
  getDocumentTimestamps,
  getEntityDetail,
  getLibraryDocument,
  getLibraryDocuments,
  getLibraryFeatured,
  getLibraryTopicDetail,
  searchLibrary,
  type TopicOptions,
} from '@/lib/library/api/requests'
import type {LibraryDocument, LibraryPage} from '@/lib/library/api/types'
import {isShelfSlug, shelfDownloadIdFromSlug} from '@/lib/library/shelf'
import {SHORTEST_SEARCH} from '@/lib/strings/limits'
import {STALE} from '@/state/queries'
import {nextLibraryPage} from './pages'
import {resolveShelfDocument} from './shelf/resolve'

/** Whoever comes back to a book in a tunnel reads on. */
const KEPT_MS = STALE.HOURS.ONE

/**
 * The filters are part of the cache key, so a cursor among them would give each page a list of its
 * own; queryFn adds it page by page instead.
 */
type Filters = Omit<DocumentFilters, 'cursor'>

export const useLibraryDocumentsQuery = (filters: Filters = {}) =>
  useInfiniteQuery({
    queryKey: [KEYS.documents, filters],
    queryFn: ({pageParam}) => getLibraryDocuments({...filters, cursor: pageParam}),
    initialPageParam: undefined as string | undefined,
    getNextPageParam: nextLibraryPage,
    staleTime: STALE.MINUTES.FIVE,
  })

/**
 * The bookmark mutation changes and invalidates the document under this same key, so a key built
 * elsewhere by hand could miss it.
 */
export const documentKey = (slug: string) => [KEYS.document, slug]

/** What a list told of it, until the whole is there. */
function listed(queryClient: QueryClient, slug: string): LibraryDocument | undefined {
  type Lists = InfiniteData<LibraryPage<LibraryDocument>>
  // The empty object matches the default filters of useLibraryDocumentsQuery: filtered lists are
  // not searched. If that list isn't loaded, there is no placeholder.
  const pages = queryClient.getQueryData<Lists>([KEYS.documents, {}])?.pages ?? []
  return pages.flatMap(({data}) => data).find(document => document.slug === slug)
}

/** A document of the library, or a bought text. */
export function useLibraryDocumentQuery(slug: string) {
  const queryClient = useQueryClient()
  const isBought = isShelfSlug(slug)
  // A bought text is not retried, has no placeholder and is stale after five minutes instead of an
  // hour. A placeholder is shown but never stored as the query's data, so the whole document is
  // still fetched.
  return useQuery({
    queryKey: documentKey(slug),
    queryFn: () =>
      isBought
        ? resolveShelfDocument(queryClient, shelfDownloadIdFromSlug(slug))
        : getLibraryDocument(slug),
    enabled: slug !== '',
    staleTime: isBought ? STALE.MINUTES.FIVE : STALE.HOURS.ONE,
    gcTime: KEPT_MS,
    ...(isBought ? {retry: 0} : {placeholderData: () => listed(queryClient, slug)}),
  })
}

export const useLibraryTopicQuery = (slug: string, options: Omit<TopicOptions, 'cursor'> = {}) =>
  useInfiniteQuery({
    queryKey: [KEYS.topic, slug, options],
    queryFn: ({pageParam}) => getLibraryTopicDetail(slug, {...options, cursor: pageParam}),
    initialPageParam: undefined as string | undefined,
    // A topic's answer wraps its page of documents, so the next cursor is sought in that inner
    // page and not in the answer itself.
    getNextPageParam: ({documents}) => nextLibraryPage(documents),
    enabled: slug !== '',
    staleTime: STALE.MINUTES.FIVE,
  })

/** The library's first page also tells whom one can follow before their page was opened. */
export function useLibraryFeaturedQuery() {
  const queryClient = useQueryClient()
  return useQuery({
    queryKey: [KEYS.featured],
    queryFn: async () => {
      const featured = await getLibraryFeatured()
      // knownAuthor reads this key to show a follow at once, so the two must stay the same.
      queryClient.setQueryData([KEYS.authors], featured.authors)
      return featured
    },
    staleTime: STALE.MINUTES.FIVE,
  })
}

/**
 * Each text has a cache entry of its own; one shorter than SHORTEST_SEARCH sends no request.
 */
export const useLibrarySearchQuery = (query: string) =>
  useQuery({
    queryKey: [KEYS.search, query],
    queryFn: () => searchLibrary(query),
    enabled: query.length >= SHORTEST_SEARCH,
    staleTime: STALE.MINUTES.ONE,
  })

/** What belongs to the text of a document of the library. Bought ones have nothing of it. */
const ofText = (root: string, slug: string) => ({
  queryKey: [root, slug],
  enabled: slug !== '' && !isShelfSlug(slug),
  staleTime: STALE.HOURS.ONE,
  gcTime: KEPT_MS,
})

/**
 * For an empty or a bought slug the query is disabled and its data stays undefined, so a view must
 * not wait for it.
 */
export const useDocumentEntitiesQuery = (slug: string) =>
  useQuery({...ofText(KEYS.entities, slug), queryFn: () => getDocumentEntities(slug)})

/** For a page that leads from a passage to its time; the app has none. */
export const useDocumentTimestampsQuery = (slug: string) =>
  useQuery({...ofText(KEYS.timestamps, slug), queryFn: () => getDocumentTimestamps(slug)})

export const useDocumentQuotesQuery = (slug: string) =>
  useQuery({...ofText(KEYS.quotes, slug), queryFn: () => getDocumentQuotes(slug)})

export const useEntityDetailQuery = (id: string) =>
  useQuery({
    queryKey: [KEYS.entity, id],
    queryFn: () => getEntityDetail(id),
    enabled: id !== '',
    staleTime: STALE.HOURS.ONE,
  })
