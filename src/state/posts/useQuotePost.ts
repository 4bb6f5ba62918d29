import {useQueryClient} from '@tanstack/react-query'
import type {PostView} from '@/atproto/lexicon/feed'
import {postUriToRelativePath, toZudiAppUrl} from '@/lib/links/urls'
import {useOpenComposer} from '@/state/composer/useOpenComposer'
import {precacheResolveLinkQuery} from '@/state/queries/resolve-link'

/**
 * Opens the composer on a post that quotes this one. Nothing where its author lets nobody do so. `onQuote`
 * tells the feed that the post stands in.
 */
export function useQuotePost(post: PostView, onQuote?: () => void): (() => void) | undefined {
  const queryClient = useQueryClient()
  const {openComposer} = useOpenComposer()
  if (post.viewer?.embeddingDisabled) return
  return () => {
    onQuote?.()
    const {uri, cid} = post
    const path = postUriToRelativePath(uri)
    // The composer knows the quoted post by its page's address, and need not ask for it again.
    if (path) {
      precacheResolveLinkQuery(queryClient, toZudiAppUrl(path), {
        type: 'record',
        kind: 'post',
        record: {uri, cid},
        view: post,
      })
    }
    openComposer({quoteUri: uri, logContext: 'Other'})
  }
}
