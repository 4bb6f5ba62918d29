/*
 * Runs a reply that is typed inside its thread. What is written lives outside the component, keyed
 * by the address of the answered post, so the larger composer can go on with it; until the first
 * change a blank state stands in. Edits pass through `begin`, which makes sure that an entry
 * exists, and then change its first post. Sending goes from `send` through `sendOnce` to
 * `publish`, which ends in one of three ways: sent, kept for later or failed. The entry is
 * forgotten after the first two and stays after a failure.
 */
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useState} from 'react'
import {RichText} from '@/atproto/rich-text/rich-text'
import {isRecordMissing} from '@/atproto/xrpc'
import {tellKept} from '@/components/composer/unsent/tell-kept'
import * as Toast from '@/components/Toast'
import {cleanError} from '@/lib/errors/texts'
import {MAX_IMAGES} from '@/lib/posts/limits'
import {logger} from '@/logger'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useIsPicking} from '@/platform/picking'
import {usePastePictures} from '@/screens/composer/media/usePastePictures'
import {act} from '@/state/composer/changes'
import type {DraftSummary} from '@/state/composer/drafts/summary'
import {useOpenDraft} from '@/state/composer/drafts/useOpenDraft'
import {
  addFilm,
  changePost,
  isFilmMissing,
  retryFilm,
  returnFilms,
  tellFilmGone,
} from '@/state/composer/films'
import {createComposerImage} from '@/state/composer/gallery'
import {post} from '@/state/composer/post'
import {useCleanupPublishedDraftMutation} from '@/state/composer/queries/drafts/mutations'
import {
  canPublish,
  filmOf,
  hasContent,
  lacksAltText,
  withoutEmpty,
} from '@/state/composer/readiness'
import type {ReplyMedia} from '@/state/composer/reply-media'
import {sendOnce, useProgress} from '@/state/composer/sending'
import {
  type ComposerPostState,
  createComposerState,
  type PostAction,
  placesLeft,
} from '@/state/composer/state'
import {postJob} from '@/state/composer/unsent'
import {forget, getWritten, useWritten, write} from '@/state/composer/written'
import {sendOrKeep} from '@/state/outbox/outbox'
import {type ReplyThreadItems, waitForReply} from '@/state/posts/comments/wait-for-reply'
import {useRequireAltTextEnabled} from '@/state/preferences'
import {getPostLanguages} from '@/state/preferences/languages'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useAgent} from '@/state/session'
import type {ReplyTarget} from './reply-context'

interface Options {
  replyTo: ReplyTarget
  /** The reply is out; a draft of several posts has several addresses. */
  onSent: (uris: string[]) => void
  /** There is no network: it goes out by itself later. */
  onKept: () => void
  /** How the network shows it, once it does. */
  onPosted: (posted?: ReplyThreadItems) => void
  /** Where pictures can be described. */
  onExpand: () => void
}

/**
 * Only the type and address are certain. A picture without a size or type goes in as 0 by 0 and
 * `image/jpeg`.
 */
type Picked = Partial<ReplyMedia> & Pick<ReplyMedia, 'type' | 'uri'> & {mimeType?: string}

/** A reply that is written within its thread. The composer goes on with the same one. */
export function useInlineReply({replyTo, onSent, onKept, onPosted, onExpand}: Options) {
  const {t} = useLingui()
  const agent = useAgent()
  const queryClient = useQueryClient()
  const needsAltText = useRequireAltTextEnabled()
  const at = replyTo.uri
  // Made once, so its post keeps one id over all renders. `begin` stores this same object, and an
  // id taken from the screen before the first change still fits afterwards.
  const [empty] = useState(() => ({state: createComposerState({})}))
  const written = useWritten(at)
  const {thread} = (written ?? empty).state
  const reply = thread.posts[0]!
  const film = filmOf(reply)
  const {media} = reply.embed

  /** The post that is edited here. A draft puts its own in the place of the first one. */
  const begin = () => {
    // Reads the store and not the render's `written`, which may be older when several changes come
    // in one go.
    const now = getWritten(at) ?? empty
    write(at, now)
    return {at, postId: now.state.thread.posts[0]!.id}
  }
  const change = (action: PostAction) => changePost(begin(), action)

  const settings = usePreferencesQuery().data?.postInteractionSettings
  const isBegun = written !== undefined
  // Settings may arrive before or after the first change, so the effect waits for both. It runs
  // again when the settings change while the reply is being written.
  useEffect(() => {
    if (isBegun && settings) act(at, {type: 'take_defaults', settings})
  }, [at, isBegun, settings])

  const openDraft = useOpenDraft({isReply: true})
  const {mutate: cleanUp} = useCleanupPublishedDraftMutation()

  const sending = useProgress(at) !== undefined
  const isPicking = useIsPicking()
  // An open picker blocks sending too, since what is being picked would miss the post.
  const canSend = canPublish(thread) && !sending && !isPicking

  const setText = (text: string) => {
    // Facets are found without asking the network, as this runs on each change of the text.
    const richtext = new RichText({text})
    richtext.detectFacetsWithoutResolution()
    change({type: 'update_richtext', richtext})
  }

  const addMedia = async (assets: readonly Picked[]) => {
    const video = assets.find(({type}) => type === 'video')
    // A video needs a post without any media, while pictures are refused only by a film. A video
    // picked for a post with one picture ends here with the warning.
    if (video ? media : film) {
      Toast.show(t`A post takes either pictures or one video`, {type: 'warning'})
      return
    }
    if (video) {
      const {uri, mimeType, width, height} = video
      await addFilm(begin(), {uri, mimeType, width, height}, agent).catch(error =>
        Toast.show(cleanError(error), {type: 'error'}),
      )
      return
    }
    // With one place left and three pictures picked, the first is taken and the warning shown.
    // With no place left nothing is taken, and the check below keeps an empty action from being
    // sent.
    const taken = assets.slice(0, placesLeft(reply))
    if (taken.length < assets.length) {
      Toast.show(t`A post takes up to ${MAX_IMAGES} pictures`, {type: 'warning'})
    }
    const images = await Promise.all(
      taken.map(({uri, width = 0, height = 0, mimeType = 'image/jpeg'}) =>
        createComposerImage({path: uri, width, height, mime: mimeType}),
      ),
    )
    if (images.length) change({type: 'embed_add_images', images})
  }

  const paste = usePastePictures({at, postId: reply.id})
  // The entry must exist before pasting starts, because `paste` addresses the post by its id.
  // Pictures pasted during sending are dropped.
  const pastePictures = (paths: readonly string[]) => {
    if (sending) return
    begin()
    void paste(paths)
  }

  const finish = (uris: string[]) => {
    // Read before `forget`, which removes the entry and the draft's id with it.
    const {draftId, originalLocalRefs} = getWritten(at)?.state ?? {}
    if (draftId) cleanUp({draftId, originalLocalRefs})
    forget(at)
    Toast.show(t`Your reply is out`, {type: 'success'})
    // Without an address there is nothing to wait for or to report; the written reply is forgotten
    // all the same.
    if (!uris[0]) return
    void waitForReply(uris[0], at, onPosted)
    onSent(uris)
  }
  const publish = async (signal: AbortSignal) => {
    dismissKeyboard()
    const now = getWritten(at) ?? empty
    try {
      const langs = getPostLanguages()
      // Empty posts are left out of what is published.
      const publication = {thread: withoutEmpty(thread), replyTo: at, langs, signal}
      const job = postJob(now, {replyTo, langs, from: {writtenAt: at}})
      const outcome = await sendOrKeep(agent.assertDid, job, () =>
        post(agent, queryClient, publication),
      )
      // The consequences are handed back to `sendOnce` as a function instead of being carried out
      // here; the failure branch below does the same.
      return () => {
        if (outcome !== 'kept') return finish(outcome.sent.uris)
        forget(at)
        tellKept()
        onKept()
      }
    } catch (error) {
      logger.error('inline reply: post failed', {safeMessage: error})
      // Tested apart from the message, because a film whose file is gone also has to be returned
      // in the state, which `returnFilms` does in the function below.
      const isFilmGone = isFilmMissing(error, thread)
      const why = isRecordMissing(error)
        ? t`The post you are replying to is gone`
        : isFilmGone
          ? tellFilmGone()
          : cleanError(error)
      return () => {
        if (isFilmGone) returnFilms(at)
        if (why) Toast.show(why, {type: 'error'})
      }
    }
  }
  const send = async () => {
    if (!canSend) return
    // Looks through all posts, also those a draft brought along that cannot be edited here. One
    // undescribed picture opens the larger composer instead of sending.
    if (needsAltText && thread.posts.some(lacksAltText)) return onExpand()
    await sendOnce(at, t`Sending…`, publish)
  }

  return {
    posts: thread.posts,
    canSend,
    sending,
    hasMedia: !!media,
    /** How many pictures still fit in. */
    room: placesLeft(reply),
    change,
    setText,
    addMedia,
    pastePictures,
    retryFilm(post: ComposerPostState) {
      // A post without a film is passed over.
      const late = filmOf(post)
      if (late) retryFilm({at, postId: post.id}, late, agent)
    },
    /** Nothing while a draft would take the place of what is written. */
    selectDraft: thread.posts.some(hasContent)
      ? undefined
      : (draft: DraftSummary) => {
          // Opening a draft needs an entry at this address to put its posts into, and an untouched
          // reply has none yet.
          begin()
          return openDraft(at, draft)
        },
    send,
  }
}
