import type {PostView} from '@/atproto/lexicon/feed'
import {registerAccountReset} from '@/base/account-scope'
import {openSpineComments} from '@/state/posts/island-bus'
import {stashCommentDraft} from '../posts/handoffs/comment-return'
import {closeLayers} from '../shell/layers'
import {afterRoute} from '../shell/navigation/after-route'
import {navigate} from '../shell/navigation/ref'
import {composer, leaveComposer, setComposerAside} from './composer'
import {
  awaitReplyMedia,
  cancelReplyMedia,
  type ReplyMedia,
  replyMediaWanted,
  takeReplyMedia,
} from './reply-media'
import {getWritten, type Written} from './written'

/** The composer has gone by then. */
const LEAVES = 100

/** The words of a new post that is nothing else yet. */
function plainText({state, title, listing}: Written): string | undefined {
  const {draftId, hasChosenGates, thread} = state
  const [{richtext, labels, embed}, ...others] = thread.posts as [(typeof thread.posts)[0]]
  const isMore = title || listing || draftId || hasChosenGates || labels.length || others.length
  return isMore || embed.media || embed.quote ? undefined : richtext.text
}

let stopWaiting = () => {}
registerAccountReset('camera of the composer', () => {
  stopWaiting()
  wordsAt = undefined
})

function wait(then: () => void) {
  stopWaiting()
  stopWaiting = afterRoute('StoryCamera', then)
}

/** Where the post is kept whose words the camera was given, until they go out with a shot. */
let wordsAt: string | undefined

/** The camera's words went out with a story, or stand in the composer. */
export function cameraWordsUsed() {
  if (wordsAt) leaveComposer(wordsAt)
  wordsAt = undefined
}

/** Opens the camera for whoever waits for a shot, and tells once it has gone again. */
function openFor(serves: 'reply' | 'comment', then: () => void) {
  wait(then)
  setTimeout(() => navigate('StoryCamera', {serves}), LEAVES)
}

/**
 * From the open composer to the camera. A plain text goes along, and the camera begins the post anew.
 * Anything else waits for the shot. Without one, the composer comes back as it was.
 */
export function openCameraFromComposer() {
  const open = composer.get()
  const written = open && getWritten(open.writtenAt)
  if (!written) return
  const {replyTo, onPostSuccess} = open.options
  // Somebody waits to hear of this very post.
  const composerText = replyTo || onPostSuccess ? undefined : plainText(written)
  setComposerAside()
  if (composerText !== undefined) {
    wordsAt = open.writtenAt
    wait(() => {
      if (wordsAt && getWritten(wordsAt)) composer.set(open)
      wordsAt = undefined
    })
    const params = {mode: 'post', ...(composerText && {composerText})}
    setTimeout(() => navigate('StoryCamera', params), LEAVES)
    return
  }
  const address = replyTo?.uri ?? ''
  awaitReplyMedia(address)
  openFor('reply', () => {
    // Left without a shot. One that came is taken as the composer opens.
    if (replyMediaWanted()) cancelReplyMedia(address)
    composer.set(open)
  })
}

/** From a reply that is written within its thread. It stays where it is. */
export function openCameraForReply(postUri: string, onShots: (shots: ReplyMedia[]) => void) {
  awaitReplyMedia(postUri)
  openFor('reply', () => {
    const shots = takeReplyMedia(postUri)
    if (shots?.length) onShots(shots)
    else cancelReplyMedia(postUri)
  })
}

/** From a comment: its discussion makes room, and opens again, whatever came of it. */
export function openCameraForComment(post: PostView, draft: unknown) {
  stashCommentDraft(post.uri, draft)
  closeLayers('step')
  openFor('comment', () => openSpineComments({postUri: post.uri, post}))
}
