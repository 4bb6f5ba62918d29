import {useEffect} from 'react'
import {createTyped} from '@/base/account-scope'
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
