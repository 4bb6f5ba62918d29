/*
 * Loads posts by their address, for components that show them and for handlers that need one on a
 * press. `usePostQuery` and `useGetPost` use the same key, so a post loaded by one is in the cache
 * for the other. Lists have a root of their own, and the finders at the end draw on both roots.
 */
import {type QueryClient, useQuery, useQueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import {AtUri} from '@/atproto/ids/at-uri'
import type {PostView} from '@/atproto/lexicon/feed'
import {cachedData, findInPosts} from '@/state/cache/finders'
import {STALE} from '@/state/queries'
import {inParts} from '@/state/queries/parts'
import {useAgent} from '@/state/session'

const ROOT = 'post'
const LIST_ROOT = 'posts'

export const RQKEY = (uri: string) => [ROOT, uri]

/**
 * These are retries after the first attempt, so a new post is asked for up to seven times.
 */
const TRIES = 6

/** With `isNew` it was just written: it takes the network a while to know of it. */
export function usePostQuery(uri = '', isNew = false) {
  const agent = useAgent()
  return useQuery({
    queryKey: RQKEY(uri),
    // A missing post is thrown as an error, and that is what sets off the retries for a new one.
    queryFn: async () => {
      const post = await readPost(agent, uri)
      if (!post) throw new Error('No data')
      return post
    },
    enabled: Boolean(uri),
    ...(isNew && {retry: TRIES, staleTime: STALE.INFINITY}),
  })
}

/** Gives `getPost({uri})`, for code that reads a post on a press. */
export function useGetPost() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return ({uri}: {uri: string}) =>
    queryClient.fetchQuery({
      queryKey: RQKEY(uri),
      queryFn: async () => {
        const post = await readPost(agent, uri)
        if (!post) throw new Error('useGetPost: post not found')
        return post
      },
    })
}

/**
 * The address may name its author by a handle, so it is rebuilt with the `did` before the request.
 * An answer without posts gives undefined, which both callers turn into an error.
 */
async function readPost(agent: Agent, uri: string): Promise<PostView | undefined> {
  const {host, collection, rkey} = new AtUri(uri)
  const did = await agent.didOf(host)
  const {data} = await agent.call('app.zudi.feed.getPosts', {
    uris: [`at://${did}/${collection}/${rkey}`],
  })
  return data.posts[0]
}

/** Gives `getPosts({uris})`. Posts that are gone are missing from its answer. */
export function useGetPosts() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  // The key joins the addresses in the order given, so the same posts in another order make a
  // separate entry.
  return ({uris}: {uris: string[]}) =>
    queryClient.fetchQuery({
      queryKey: [LIST_ROOT, uris.join()],
      queryFn: () =>
        inParts(uris, async some => {
          const {data} = await agent.call('app.zudi.feed.getPosts', {uris: some})
          return data.posts
        }),
    })
}

/**
 * An entry under the first root is a single post and under the second an array, hence the inner
 * `yield*` for the lists.
 */
function* cachedPosts(queryClient: QueryClient): Generator<PostView> {
  yield* cachedData<PostView>(queryClient, ROOT)
  for (const posts of cachedData<PostView[]>(queryClient, LIST_ROOT)) yield* posts
}

export const {findAllPostsInQueryData, findAllProfilesInQueryData} = findInPosts(cachedPosts)
