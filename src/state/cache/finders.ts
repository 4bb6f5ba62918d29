import type {QueryClient} from '@tanstack/react-query'
import {parseAtUri} from '@/atproto/ids/at-uri'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {PostView} from '@/atproto/lexicon/feed'
import {didOrHandleUriMatches, embedViewRecordToPostView, getEmbeddedPost} from '@/lib/records/post'

type Finder<T> = (queryClient: QueryClient, subject: string) => Iterable<T>

const profileFinders = new Set<Finder<AnyProfileView>>()
const postFinders = new Set<Finder<PostView>>()

/**
 * A query module that keeps views of accounts or posts registers here, when it loads, how to find them
 * in what it keeps. It must yield the very objects of the cache: the shadows are laid on those.
 */
export function registerProfileFinder<Find extends Finder<AnyProfileView>>(find: Find): Find {
  profileFinders.add(find)
  return find
}

export function registerPostFinder<Find extends Finder<PostView>>(find: Find): Find {
  postFinders.add(find)
  return find
}

/** Lets the shadows find posts and their authors among cached posts, and among those that these quote. */
export function findInPosts(cachedPosts: (queryClient: QueryClient) => Iterable<PostView>) {
  return {
    findAllPostsInQueryData: registerPostFinder(function* (queryClient: QueryClient, uri: string) {
      const atUri = parseAtUri(uri)
      if (!atUri) return
      for (const post of cachedPosts(queryClient)) {
        if (didOrHandleUriMatches(atUri, post)) yield post
        const quote = getEmbeddedPost(post.embed)
        if (quote && didOrHandleUriMatches(atUri, quote)) yield embedViewRecordToPostView(quote)
      }
    }),
    findAllProfilesInQueryData: registerProfileFinder(function* (
      queryClient: QueryClient,
      did: string,
    ) {
      for (const {author, embed} of cachedPosts(queryClient)) {
        if (author.did === did) yield author
        const quote = getEmbeddedPost(embed)
        if (quote?.author.did === did) yield quote.author
      }
    }),
  }
}

/** Every cached view of an account. */
export function* findProfiles(queryClient: QueryClient, did: string): Generator<AnyProfileView> {
  for (const find of profileFinders) yield* find(queryClient, did)
}

/** Every cached view of a post. */
export function* findPosts(queryClient: QueryClient, uri: string): Generator<PostView> {
  for (const find of postFinders) yield* find(queryClient, uri)
}

/**
 * What is cached under a key root, query by query. Each press on a heart or a follow looks through all roots: the
 * cache's own search compares every key in several calls.
 */
export function* cachedData<T>(queryClient: QueryClient, root: string): Generator<T> {
  for (const {queryKey, state} of queryClient.getQueryCache().getAll()) {
    if (queryKey[0] === root && state.data !== undefined) yield state.data as T
  }
}
