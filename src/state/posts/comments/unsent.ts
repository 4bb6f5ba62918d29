import {useEffect, useEffectEvent} from 'react'
import {createTyped} from '@/base/account-scope'
import {useStore} from '@/base/store'
import {isFileThere} from '@/platform/files'
import {keepTyped} from '@/state/kept-typed'
import {takeCommentReturn, usePendingCommentReturn} from '@/state/posts/handoffs/comment-return'
import type {ThreadPostItem} from '@/state/posts/queries/thread/types'
import type {CommentMedia} from './submit'

/** The comment that is answered. */
export type Answered = Pick<ThreadPostItem, 'uri' | 'value'>

interface Unsent {
  text: string
  media?: CommentMedia
  /** Without it, it answers the post itself. */
  replyTo?: Answered
}

const NOTHING: Unsent = {text: ''}

/** By the address of the post. */
const unsent = createTyped<Record<string, Unsent | undefined>>(() => ({}))

keepTyped('comments', unsent, {
  isWorthKeeping: ({text, media}) => !!(text.trim() || media),
  pack: ({text, media, replyTo}): Unsent => ({
    text,
    media,
    replyTo: replyTo && {uri: replyTo.uri, value: replyTo.value},
  }),
  unpack(comment: Unsent, postUri) {
    void markLostPicture(postUri, comment)
    return comment
  },
})

/** The phone clears away files that it was lent, as it likes. */
async function markLostPicture(postUri: string, {media}: Unsent) {
  if (media?.type !== 'image' || (await isFileThere(media.image.path).catch(() => true))) return
  if (unsent.get()[postUri]?.media === media) change(postUri, {media: {...media, isLost: true}})
}

const change = (postUri: string, part: Partial<Unsent>) =>
  unsent.set(comments => ({...comments, [postUri]: {...NOTHING, ...comments[postUri], ...part}}))

interface Sent {
  text: string
  hasMedia: boolean
  /** What it answered: the post, or a comment. */
  answered: string
}

/**
 * For a comment that goes out without its form, which may lack the last letters. Anything else stays, and so does the
 * comment that is to be answered next.
 */
export function emptyComment(postUri: string, {text, hasMedia, answered}: Sent) {
  const left = unsent.get()[postUri]
  if (!left || !text.startsWith(left.text.trim()) || (left.media && !hasMedia)) return
  const {replyTo} = left
  unsent.set(({[postUri]: _, ...others}) =>
    replyTo && replyTo.uri !== answered ? {...others, [postUri]: {...NOTHING, replyTo}} : others,
  )
}

/** The comment that is being written under a post. */
export function useUnsentComment(postUri: string) {
  const comment = useStore(unsent, comments => comments[postUri]) ?? NOTHING
  return [comment, (part: Partial<Unsent>) => change(postUri, part)] as const
}

/** Whom it answers, for those who need not know each letter of it. */
export function useAnswered(postUri: string) {
  const replyTo = useStore(unsent, comments => comments[postUri]?.replyTo)
  return [replyTo, (next: Unsent['replyTo']) => change(postUri, {replyTo: next})] as const
}

/** Whom one would have answered counts no more once the panel was closed without a word. */
export function useForgetEmptyComment(postUri: string) {
  useEffect(() => {
    return () =>
      unsent.set(comments => {
        const left = comments[postUri]
        return !left || left.text || left.media ? comments : {...comments, [postUri]: undefined}
      })
  }, [postUri])
}

/** The comment that left for the camera is back, with its photo if there is one. */
export function useCameraReturn(postUri: string, restore: (comment: Partial<Unsent>) => void) {
  const isBack = usePendingCommentReturn()?.delivered === true
  const take = useEffectEvent(() => {
    const back = takeCommentReturn(postUri)
    if (!back) return
    const draft = back.draft as Unsent
    const {source, alt} = back.media?.image ?? {}
    const photo = source && {...source, size: source.size ?? 0, alt}
    restore({...draft, media: photo ? {type: 'image', image: photo} : draft.media})
  })
  useEffect(() => {
    if (isBack) take()
  }, [isBack])
}
