import {MAX_GRAPHEME_LENGTH} from '@/lib/posts/limits'
import type {VideoState} from '@/state/video-editor/video-upload/state'
import type {ComposerPostState, ComposerState, ComposerThread} from './state'
import {type Additions, addedLength} from './title'

export const hasContent = ({richtext, embed}: ComposerPostState) =>
  richtext.text.trim() !== '' || !!(embed.media || embed.quote || embed.link)

/** The post that the tools are for. */
export const activePost = ({thread, activePostIndex}: ComposerState) =>
  thread.posts[activePostIndex]!

/** Posts that were opened and left empty don't go out. A title alone makes a post. */
export const withoutEmpty = (thread: ComposerThread, hasTitle = false): ComposerThread => ({
  ...thread,
  posts: thread.posts.filter((post, i) => hasContent(post) || (hasTitle && i === 0)),
})

export const filmOf = ({embed: {media}}: ComposerPostState): VideoState | undefined =>
  media?.type === 'video' ? media.video : undefined

/** A film that will never be ready: its job failed, or ended with the session that it ran in. */
export const isStuck = ({status, abortController}: VideoState) =>
  status === 'error' || (status !== 'done' && abortController.signal.aborted)

export const lacksPicture = ({embed: {media}}: ComposerPostState) =>
  media?.type === 'images' && media.images.some(({isLost}) => isLost)

const isWhole = (post: ComposerPostState) =>
  (filmOf(post)?.status ?? 'done') === 'done' && !lacksPicture(post)

/** Whether there is something to send, and all of it is ready and short enough. */
export function canPublish(thread: ComposerThread, additions: Additions = {}) {
  const sent = withoutEmpty(thread, !!additions.title?.trim())
  if (!sent.posts.length || !sent.posts.every(isWhole)) return false
  const added = addedLength(sent, additions)
  return sent.posts.every(
    ({shortenedGraphemeLength}, i) =>
      shortenedGraphemeLength + (i ? 0 : added) <= MAX_GRAPHEME_LENGTH,
  )
}

/** Whether a picture or film of the post has no description yet. */
export function lacksAltText({embed: {media}}: ComposerPostState) {
  if (media?.type === 'video') return !media.video.altText.trim()
  return media?.type === 'images' && media.images.some(({alt}) => !alt.trim())
}
