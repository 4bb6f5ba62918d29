import type {PostView} from '@/atproto/lexicon/feed'
import {registerAccountReset} from '@/base/account-scope'
import {openSpineComments} from '@/state/posts/island-bus'
import {stashCommentDraft} from '../posts/handoffs/comment-return'
import {closeLayers} from '../shell/layers'
import {afterRoute} from '../shell/navigation/after-route'
import {navigate} from '../shell/navigation/ref'
import {composer, leaveComposer, openComposerAnywhere, setComposerAside} from './composer'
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
registerAccountReset('camera of the composer', () => stopWaiting())

function wait(then: () => void) {
  stopWaiting()
  stopWaiting = afterRoute('StoryCamera', then)
}

/** What the camera was given of a post, until it goes out with a shot. */
let words: string | undefined

/** The camera's words went out with a story, or stand in the composer. */
export function cameraWordsUsed() {
  words = undefined
}

/** Opens the camera for whoever waits for a shot, and tells once it has gone again. */
function openFor(serves: 'reply' | 'comment', then: () => void) {
  wait(then)
  setTimeout(() => navigate('StoryCamera', {serves}), LEAVES)
}

/**
 * From the open composer to the camera. A plain text goes along, and the camera begins the post anew.
 * Anything else waits, and its composer comes back with the shot, or without one.
 */
export function openCameraFromComposer() {
  const open = composer.get()
  const written = open && getWritten(open.writtenAt)
  if (!written) return
  const {replyTo} = open.options
  const composerText = replyTo ? undefined : plainText(written)
  if (composerText !== undefined) {
    leaveComposer()
    words = composerText
    wait(() => {
      if (words) openComposerAnywhere({text: words})
      words = undefined
    })
    const params = {mode: 'post', ...(composerText && {composerText})}
    setTimeout(() => navigate('StoryCamera', params), LEAVES)
    return
  }
  const address = replyTo?.uri ?? ''
  setComposerAside()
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
