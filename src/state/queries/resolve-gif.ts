import {type QueryClient, queryOptions, useQuery, useQueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import {createGIFDescription} from '@/lib/link-meta/gif-description'
import {useAgent} from '@/state/session'
import {STALE} from '.'

/** A GIF as the search for them gives it. */
export interface Gif {
  url: string
  title?: string
  /** The address of a still picture of it. */
  preview?: string
}

/** What a card for the GIF is made of. */
export interface ResolvedGif {
  uri: string
  title: string
  description: string
  thumb?: {source: {path: string; mime: string}}
}

async function resolveGif(_agent: Agent, gif: Gif): Promise<ResolvedGif> {
  const uri = new URL(gif.url).toString()
  const title = gif.title ?? ''
  return {
    uri,
    title,
    description: createGIFDescription(title),
    thumb: gif.preview ? {source: {path: gif.preview, mime: 'image/jpeg'}} : undefined,
  }
}

const gifOptions = (agent: Agent, gif: Gif) =>
  queryOptions({
    queryKey: ['resolve-gif', gif.url],
    staleTime: STALE.HOURS.ONE,
    queryFn: () => resolveGif(agent, gif),
  })

export const fetchResolveGifQuery = (queryClient: QueryClient, agent: Agent, gif: Gif) =>
  queryClient.fetchQuery(gifOptions(agent, gif))

export function useResolveGifQuery(gif: Gif) {
  const agent = useAgent()
  return useQuery(gifOptions(agent, gif), useQueryClient())
}
