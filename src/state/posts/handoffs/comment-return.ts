import {createTyped} from '@/base/account-scope'
import type {ComposerImage} from '@/state/composer/gallery'

export interface CommentReturnMedia {
  type: 'image'
  image: ComposerImage
}

/** The comment that waits for a photo of the camera. */
interface Stash {
  postUri: string
  /** As the comment's own field gave it. */
  draft: unknown
  media: CommentReturnMedia | null
  /** The camera has answered, with a photo or with none. */
  delivered: boolean
}

const stash = createTyped<Stash | null>(() => null)

export function stashCommentDraft(postUri: string, draft: unknown) {
  stash.set({postUri, draft, media: null, delivered: false})
}

/** The first delivery counts. */
export function deliverCommentMedia(media: CommentReturnMedia | null) {
  stash.set(held => (held && !held.delivered ? {...held, media, delivered: true} : held))
}

export function takeCommentReturn(postUri: string) {
  const held = stash.get()
  if (!held?.delivered || held.postUri !== postUri) return
  stash.set(null)
  return {draft: held.draft, media: held.media}
}

export const usePendingCommentReturn = () => stash.useValue()
