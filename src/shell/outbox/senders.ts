/*
 * Gives the outbox, for one account, a sender for each kind of waiting thing: how it goes out,
 * what to say when it is too old and what to do when it is refused. Most kinds hand over to a
 * function elsewhere. A post takes the longest way, through sendPost: it is unpacked, checked for
 * deletion and for its pictures, posted, and then, if its writer is still signed in, followed by
 * the clean-up and the messages that the composer would have given.
 */
import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {QueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import {isRecordMissing} from '@/atproto/xrpc'
import * as Toast from '@/components/Toast'
import {AbortError} from '@/lib/errors/kinds'
import {isFileThere} from '@/platform/files'
import {tellPosted} from '@/screens/composer/tell-posted'
import {countOwnReply, updatePostShadow} from '@/state/cache/post-shadow'
import {attemptOf} from '@/state/composer/attempts'
import {isFilmMissing, tellFilmGone} from '@/state/composer/films'
import {unpackWritten} from '@/state/composer/pack'
import {isDeletedSince, post} from '@/state/composer/post'
import type {PostJob} from '@/state/composer/post-job'
import {cleanUpPublishedDraft} from '@/state/composer/queries/drafts/mutations'
import {soundIdOf} from '@/state/composer/sound'
import type {ComposerThread} from '@/state/composer/state'
import {threadOf} from '@/state/composer/unsent'
import {sendReading} from '@/state/library/queries/progress'
import {confirmLate} from '@/state/orders/queries/sales/late-confirm'
import {keepForLater, type Senders} from '@/state/outbox/outbox'
import {addressOf, sendRecord} from '@/state/outbox/records'
import {showLike} from '@/state/posts/show-like'
import {COMMENTS_THREAD_ROOT} from '@/state/queries'
import {currentAccount} from '@/state/session/current-account'
import {emitPostCreated} from '@/state/shell/navigation/events'
import {tellSoundUse} from '@/state/sounds/queries/changes'
import {soundJob} from '@/state/sounds/sound-job'
import {tellRefused} from './tell-refused'

/**
 * A function, so the words are in the language in use when they are needed, not when the module
 * loads.
 */
const tellOld = () => i18n._(msg`It has waited for more than a day.`)

/** How each kind of thing goes out when its own screen is gone. */
export function createSenders(agent: Agent, queryClient: QueryClient): Senders {
  const did = agent.assertDid
  return {
    record: {
      async send(job) {
        await sendRecord(agent, job)
        showLike(did, job.postUri)
      },
      onRefused({postUri, record, ...place}) {
        // Puts the display back: a refused like loses its address, a refused removal gets the
        // like's address again.
        const likeUri = record ? undefined : addressOf(did, place)
        updatePostShadow(queryClient, postUri, {likeUri})
        return undefined
      },
    },
    post: {
      send: job => sendPost(agent, queryClient, job),
      // A post that is already out is not held back for its age, so that sendPost can still finish
      // what follows it.
      tooOld: job => (isOut(did, job) ? undefined : tellOld()),
      onRefused(job) {
        tellRefused(did, job)
        return 'asks'
      },
    },
    sound: {
      send: job => tellSoundUse(queryClient, job),
      onRefused: () => undefined,
    },
    reading: {
      send: ({report}) => sendReading(queryClient, report),
      onRefused: () => undefined,
    },
    confirm: {
      send: job => confirmLate(queryClient, job),
      tooOld: tellOld,
      onRefused(_, why) {
        const text = msg`A sale that you confirmed offline is still waiting for your answer. ${why}`
        Toast.show(i18n._(text), {type: 'error', duration: 8000})
        return undefined
      },
    },
  }
}

/** Others may have taken their turn, or the app have ended, before its writer was told. */
function isOut(did: string, {written: {thread}}: PostJob) {
  const postIds = thread.posts.map(({id}) => id)
  // Without an earlier attempt this compares undefined with true and gives false.
  return attemptOf(did, postIds)?.isOut === true
}

async function sendPost(agent: Agent, queryClient: QueryClient, job: PostJob) {
  const did = agent.assertDid
  const written = unpackWritten(job.written)
  const thread = threadOf(written)
  // Returning normally counts as sent, so the job leaves the line without a word.
  if (await isDeletedSince(agent, {thread, langs: job.langs})) return
  // Pictures matter only while the post is not out; after that, a file cleared away must not make
  // it fail.
  if (!isOut(did, job) && !(await hasItsPictures(thread))) {
    throw new Error(i18n._(msg`A picture is no longer on this phone.`))
  }
  const replyTo = job.replyTo?.uri
  const {uris} = await post(agent, queryClient, {thread, replyTo, langs: job.langs}).catch(
    error => {
      if (isFilmMissing(error, thread)) throw new Error(tellFilmGone())
      // Anything else is thrown on unchanged, so the outbox can judge the failure by its own kind.
      if (!isRecordMissing(error)) throw error
      throw new Error(i18n._(msg`The post you are replying to is gone`))
    },
  )
  // Nobody else hears of it: the rest is done once its writer is back.
  if (currentAccount.get()?.did !== did) throw new AbortError('Others are at the phone')
  const {draftId, originalLocalRefs} = written.state
  const soundId = soundIdOf(written)
  if (soundId) {
    // The use of a sound becomes a job of its own, so if it fails the post is not sent again.
    keepForLater(did, soundJob({soundId, input: {postUri: uris[0]!}}))
  }
  if (draftId) {
    // Not awaited, and its failure is swallowed: a draft left over must not make a published post
    // look unsent.
    void cleanUpPublishedDraft(agent, queryClient, {draftId, originalLocalRefs}).catch(() => {})
  }
  emitPostCreated()
  if (!replyTo) return tellPosted(uris[0]!)
  countOwnReply(queryClient, replyTo)
  void queryClient.invalidateQueries({queryKey: [COMMENTS_THREAD_ROOT]})
  Toast.show(i18n._(msg`Your reply is out`), {type: 'success'})
}

/** The phone clears files away that it was lent. */
async function hasItsPictures({posts}: ComposerThread) {
  const paths = posts.flatMap(({embed: {media}}) =>
    media?.type === 'images'
      ? media.images.map(({source, transformed}) => (transformed ?? source).path)
      : [],
  )
  // A check that itself fails counts as found; only a clear no stops the post. Without pictures
  // the list is empty, and every gives true.
  const found = await Promise.all(paths.map(path => isFileThere(path).catch(() => true)))
  return found.every(Boolean)
}
