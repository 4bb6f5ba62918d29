import {MAX_GRAPHEME_LENGTH} from '@/lib/constants'
import type {ComposerPostState, ComposerThread} from '@/state/composer/state'

export const hasContent = ({richtext, embed}: ComposerPostState) =>
  richtext.text.trim() !== '' || !!(embed.media || embed.quote || embed.link)

const isTooLong = ({shortenedGraphemeLength}: ComposerPostState) =>
  shortenedGraphemeLength > MAX_GRAPHEME_LENGTH

export const canPublish = ({posts}: ComposerThread) =>
  posts.some(hasContent) && !posts.some(isTooLong)

/** Posts that were opened and left empty don't go out. */
export const withoutEmpty = (thread: ComposerThread): ComposerThread => ({
  ...thread,
  posts: thread.posts.filter(hasContent),
})

/** Whether a picture of the post has no description yet. */
export const lacksAltText = ({embed: {media}}: ComposerPostState) =>
  media?.type === 'images' && media.images.some(({alt}) => !alt.trim())
