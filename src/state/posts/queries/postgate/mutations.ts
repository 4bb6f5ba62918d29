import {useMutation, useQueryClient} from '@tanstack/react-query'
import type {PostView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {
  createMaybeDetachedQuoteEmbed,
  createPostgateRecord,
  DISABLE_RULE,
  mergePostgateRecords,
  toggleEmbeddingRule,
} from '@/lib/posts/who-may-quote'
import {logger} from '@/logger'
import {updatePostShadow} from '@/state/cache/post-shadow'
import {whileSignedIn} from '@/state/cache/toggle'
import {useGetPosts} from '@/state/posts/queries/query'
import {useAgent} from '@/state/session'
import {upsertPostgate} from './repository'

interface Change {
  /** The post that quotes. */
  post: PostView
  /** The user's own post, which is quoted. */
  quoteUri: string
  action: 'detach' | 'reattach'
}

/** Takes the user's post out of somebody's quote of it, which shows at once, or puts it back. */
export function useToggleQuoteDetachmentMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const getPosts = useGetPosts()

  const detach = async ({post, quoteUri}: Change) => {
    const isCurrent = whileSignedIn()
    const before = post.embed
    const embed = createMaybeDetachedQuoteEmbed({post, quoteUri, detached: true})
    updatePostShadow(queryClient, post.uri, {embed})
    try {
      await upsertPostgate({agent, postUri: quoteUri}, current => {
        const detachedEmbeddingUris = [post.uri]
        return current
          ? mergePostgateRecords(current, {detachedEmbeddingUris})
          : createPostgateRecord({post: quoteUri, detachedEmbeddingUris})
      })
    } catch (error) {
      const isQuote =
        isType(before, 'app.zudi.embed.record#view') ||
        isType(before, 'app.zudi.embed.recordWithMedia#view')
      if (isQuote && isCurrent()) updatePostShadow(queryClient, post.uri, {embed: before})
      throw error
    }
  }

  const reattach = async ({post, quoteUri}: Change) => {
    const isCurrent = whileSignedIn()
    await upsertPostgate({agent, postUri: quoteUri}, current => {
      const others = current?.detachedEmbeddingUris?.filter(uri => uri !== post.uri)
      return current && {...current, detachedEmbeddingUris: others ?? []}
    })
    try {
      const [quote] = await getPosts({uris: [quoteUri]})
      if (!quote) throw new Error('The quoted post is gone')
      const embed = createMaybeDetachedQuoteEmbed({post, quote, detached: false})
      if (isCurrent()) updatePostShadow(queryClient, post.uri, {embed})
    } catch (error) {
      // It is attached again; the view follows when it is loaded next.
      logger.error('Postgate: failed to get quote post for re-attachment', {safeMessage: error})
    }
  }

  return useMutation({
    mutationFn: (change: Change) =>
      change.action === 'detach' ? detach(change) : reattach(change),
  })
}

interface QuotesChange {
  /** The user's own post. */
  postUri: string
  action: 'disable' | 'enable'
}

/**
 * Says whether others may quote the user's post. What is shown is the caller's to refresh. The app's own
 * road is the dialog of all such rules, `PostInteractionSettingsDialog`.
 */
export function useToggleQuotepostEnabledMutation() {
  const agent = useAgent()
  return useMutation({
    mutationFn: ({postUri, action}: QuotesChange) =>
      upsertPostgate({agent, postUri}, current => {
        const allow = action === 'enable'
        if (!current && allow) return
        const gate = current ?? createPostgateRecord({post: postUri})
        const embeddingRules = toggleEmbeddingRule(gate.embeddingRules, DISABLE_RULE, allow)
        return {...gate, embeddingRules}
      }),
  })
}
