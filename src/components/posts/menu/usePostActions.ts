import {useLingui} from '@lingui/react/macro'
import {AtUri} from '@/atproto/ids/at-uri'
import type {PostView} from '@/atproto/lexicon/feed'
import {attempt} from '@/base/attempt'
import * as Toast from '@/components/Toast'
import {hiddenOf} from '@/lib/business/posts-site'
import {isCancelledError} from '@/lib/errors/kinds'
import {makeProfileLink} from '@/lib/links/makers'
import {MAX_HIDDEN_REPLIES} from '@/lib/posts/limits'
import {InvalidInteractionSettingsError, MaxHiddenRepliesError} from '@/lib/posts/who-may-reply'
import {parseEmbed} from '@/lib/records/post'
import {isolated} from '@/lib/strings/text'
import {logger} from '@/logger'
import {useAnalytics} from '@/state/analytics/analytics'
import {useHideOnSiteMutation, usePostsSiteQuery} from '@/state/business/queries/projects'
import {useProfileShadow} from '@/state/cache/profile-shadow'
import {useFeedFeedbackContext} from '@/state/feeds/feed-feedback/feed-feedback'
import {useMuteAndBlock} from '@/state/moderation/useMuteAndBlock'
import type {PostMenuRecord} from '@/state/posts/island-bus'
import {useToggleQuoteDetachmentMutation} from '@/state/posts/queries/postgate/mutations'
import {useThreadMuteMutationQueue} from '@/state/posts/queries/thread-mute'
import {useMergedThreadgateHiddenReplies} from '@/state/posts/queries/threadgate/hidden-replies'
import {useToggleReplyVisibilityMutation} from '@/state/posts/queries/threadgate/mutations'
import {useDeletePost} from '@/state/posts/useDeletePost'
import {useSession} from '@/state/session'

/** The user's own post, where somebody quotes it. */
function ownQuoteIn({embed}: PostView, did: string | undefined) {
  const parsed = parseEmbed(embed)
  const {type, view} = parsed.type === 'post_with_media' ? parsed.view : parsed
  const isQuote = type === 'post' || type === 'post_detached'
  if (!isQuote || new AtUri(view.uri).host !== did) return
  return {uri: view.uri, isDetached: type === 'post_detached'}
}

/** What can be done with one post, and how it stands now. Every action tells how it went. */
export function usePostActions(menu: PostMenuRecord) {
  const {t} = useLingui()
  const {post, record, postFeedContext, postReqId, logContext, onShowLess} = menu
  const {metric} = useAnalytics()
  const {currentAccount} = useSession()
  const feedback = useFeedFeedbackContext()
  const author = useProfileShadow(post.author)
  const {isMuted: isAuthorMuted, toggleMute: toggleAuthorMute} = useMuteAndBlock(author)
  const askToDelete = useDeletePost(post)
  const {mutateAsync: toggleReply} = useToggleReplyVisibilityMutation()
  const {mutateAsync: toggleQuote} = useToggleQuoteDetachmentMutation()
  const hiddenReplies = useMergedThreadgateHiddenReplies(menu)

  const rootUri = record.reply?.root.uri ?? post.uri
  const [isThreadMuted, muteThread, unmuteThread] = useThreadMuteMutationQueue(post, rootUri)
  const isOwn = post.author.did === currentAccount?.did
  const canHideReply = !!record.reply && !isOwn && new AtUri(rootUri).host === currentAccount?.did
  const isReplyHidden = hiddenReplies.has(post.uri)
  const quote = ownQuoteIn(post, currentAccount?.did)
  const {rkey} = new AtUri(post.uri)
  const href = makeProfileLink(author, 'post', rkey)
  const {data: site} = usePostsSiteQuery(isOwn)
  const {mutateAsync: hideOnSite} = useHideOnSiteMutation()
  const isHiddenOnSite = !!site && hiddenOf(site).includes(rkey)

  const event = {uri: post.uri, authorDid: post.author.did, logContext}
  const measured = {...event, feedDescriptor: feedback.feedDescriptor}
  const failed = (log: string, error: unknown) => {
    if (isCancelledError(error)) return
    logger.error(log, {message: error})
    Toast.showError(error)
  }

  return {
    author,
    isOwn,
    isThreadMuted,
    isAuthorMuted,
    toggleAuthorMute,
    canHideReply,
    isReplyHidden,
    quote,
    href,
    /** Shows the user's posts on the web. */
    site: isOwn ? site : undefined,
    isHiddenOnSite,
    hasFeedback: feedback.enabled,

    async toggleThreadMute() {
      await attempt(
        async () => {
          await (isThreadMuted ? unmuteThread() : muteThread())
          metric(isThreadMuted ? 'post:unmute' : 'post:mute', measured)
          Toast.show(
            isThreadMuted
              ? t`You will find its replies among your notifications again`
              : t`You will no longer hear of this thread`,
          )
        },
        error => failed('Failed to toggle thread mute', error),
      )
    },

    async toggleReplyVisibility() {
      if (!canHideReply) return
      const action = isReplyHidden ? 'show' : 'hide'
      await attempt(
        async () => {
          await toggleReply({postUri: rootUri, replyUri: post.uri, action})
          if (action === 'hide') metric('thread:click:hideReplyForEveryone')
          Toast.show(isReplyHidden ? t`The reply is shown again` : t`The reply is hidden`)
        },
        error => {
          if (error instanceof MaxHiddenRepliesError) {
            Toast.show(t`You can hide up to ${MAX_HIDDEN_REPLIES} replies`)
          } else if (error instanceof InvalidInteractionSettingsError) {
            Toast.show(t`This thread’s settings can’t be changed`)
          } else {
            Toast.show(t`The reply could not be changed`)
            logger.error(`Failed to ${action} reply`, {safeMessage: (error as Error).message})
          }
        },
      )
    },

    async toggleQuoteDetachment() {
      if (!quote) return
      const action = quote.isDetached ? 'reattach' : 'detach'
      await attempt(
        async () => {
          await toggleQuote({post, quoteUri: quote.uri, action})
          Toast.show(
            quote.isDetached ? t`Your post is shown here again` : t`Your post is out of this quote`,
          )
        },
        error => {
          Toast.show(t`The quote could not be changed`)
          logger.error(`Failed to ${action} quote`, {safeMessage: (error as Error).message})
        },
      )
    },

    async toggleOnSite() {
      if (!site) return
      const title = isolated(site.title.trim())
      await attempt(
        async () => {
          await hideOnSite({projectId: site.id, key: rkey, hide: !isHiddenOnSite})
          Toast.show(
            isHiddenOnSite
              ? t`${title} shows this post again`
              : t`${title} no longer shows this post`,
          )
        },
        error => {
          const safeMessage = (error as Error).message
          logger.error('post menu: could not change the post on the site', {safeMessage})
          Toast.showError(error)
        },
      )
    },

    showMore() {
      const {sendInteraction} = feedback
      const request = {item: post.uri, feedContext: postFeedContext, reqId: postReqId}
      sendInteraction({...request, event: 'app.zudi.feed.defs#requestMore'})
      metric('post:showMore', measured)
      Toast.show(t`Thank you. The feed will adapt to this.`)
    },

    showLess() {
      const {sendInteraction} = feedback
      const request = {item: post.uri, feedContext: postFeedContext, reqId: postReqId}
      sendInteraction({...request, event: 'app.zudi.feed.defs#requestLess'})
      metric('post:showLess', measured)
      if (onShowLess) onShowLess({item: post.uri, feedContext: postFeedContext ?? ''})
      else Toast.show(t`Thank you. The feed will adapt to this.`)
    },

    askToDelete,
  }
}
