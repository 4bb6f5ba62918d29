import {registerAccountReset} from '@/base/account-scope'
import {getWritten, type Written} from '../composer/written'
import {composer, leaveComposer, setComposerAside} from './composer'
import {navigate, navigationRef} from './navigation/ref'
import {awaitReplyMedia, cancelReplyMedia, replyMediaWanted} from './reply-media'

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

const isOpen = (state = navigationRef.getRootState()): boolean =>
  !!state?.routes.some(
    route => route.name === 'StoryCamera' || (route.state && isOpen(route.state as typeof state)),
  )

/** Runs once the camera has been open, and is no longer. */
function afterCamera(then: () => void) {
  stopWaiting()
  let wasOpen = false
  stopWaiting = navigationRef.addListener('state', () => {
    if (isOpen()) wasOpen = true
    else if (wasOpen) {
      stopWaiting()
      then()
    }
  })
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
    setTimeout(() => navigate('StoryCamera', composerText ? {composerText} : undefined), LEAVES)
    return
  }
  const address = replyTo?.uri ?? ''
  setComposerAside()
  awaitReplyMedia(address)
  afterCamera(() => {
    // Left without a shot. One that came is taken as the composer opens.
    if (replyMediaWanted()) cancelReplyMedia(address)
    composer.set(open)
  })
  setTimeout(() => navigate('StoryCamera'), LEAVES)
}
