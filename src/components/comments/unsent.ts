import {useEffect, useEffectEvent} from 'react'
import {createTyped} from '@/base/account-scope'
import {takeCommentReturn, usePendingCommentReturn} from '@/state/handoffs/comment-return'
import type {ThreadPostItem} from '@/state/queries/usePostThread/types'
import type {CommentMedia} from './submit'

interface Unsent {
  text: string
  media?: CommentMedia
  /** The comment that is answered; the post itself without one. */
  replyTo?: ThreadPostItem
}

const NOTHING: Unsent = {text: ''}

/** By the address of the post. */
const unsent = createTyped<Record<string, Unsent | undefined>>(() => ({}))

const change = (postUri: string, part: Partial<Unsent>) =>
  unsent.set(comments => ({...comments, [postUri]: {...NOTHING, ...comments[postUri], ...part}}))

/** The comment that is being written under a post. */
export function useUnsentComment(postUri: string) {
  const comment = unsent.useValue(comments => comments[postUri]) ?? NOTHING
  return [comment, (part: Partial<Unsent>) => change(postUri, part)] as const
}

/** Whom it answers, for those who need not know each letter of it. */
export function useAnswered(postUri: string) {
  const replyTo = unsent.useValue(comments => comments[postUri]?.replyTo)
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
