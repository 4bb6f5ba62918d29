/*
 * Caches what links and GIFs resolve to, for an hour each. The hooks and the fetch functions build
 * on the same options, so a link fetched outside a component is found by a hook that shows it
 * later, and the reverse.
 */
import {type QueryClient, queryOptions, useQuery} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {Gif} from '@/lib/api/gifs'
import {type ResolvedLink, resolveGif, resolveLink} from '@/lib/api/resolve'
import {useAgent} from '@/state/session'
import {STALE} from '.'

export const RQKEY_LINK = (url: string) => ['resolve-link', url]
export const RQKEY_GIF = (url: string) => ['resolve-gif', url]

const linkOptions = (agent: Agent, url: string) =>
  queryOptions({
    queryKey: RQKEY_LINK(url),
    staleTime: STALE.HOURS.ONE,
    queryFn: () => resolveLink(agent, url),
  })

/**
 * Only the address is in the key: two GIFs with the same url but other titles share one entry, and
 * the first one resolved is kept while it is fresh.
 */
const gifOptions = (agent: Agent, gif: Gif) =>
  queryOptions({
    queryKey: RQKEY_GIF(gif.url),
    staleTime: STALE.HOURS.ONE,
    queryFn: () => resolveGif(agent, gif),
  })

export const useResolveLinkQuery = (url: string) => useQuery(linkOptions(useAgent(), url))
export const useResolveGifQuery = (gif: Gif) => useQuery(gifOptions(useAgent(), gif))

export const fetchResolveLinkQuery = (queryClient: QueryClient, agent: Agent, url: string) =>
  queryClient.fetchQuery(linkOptions(agent, url))

export const fetchResolveGifQuery = (queryClient: QueryClient, agent: Agent, gif: Gif) =>
  queryClient.fetchQuery(gifOptions(agent, gif))

/** For what the app knows of a link already, such as a quoted post. */
export const precacheResolveLinkQuery = (
  queryClient: QueryClient,
  url: string,
  resolved: ResolvedLink,
) => queryClient.setQueryData(RQKEY_LINK(url), resolved)
