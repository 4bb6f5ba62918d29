import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useRef, useState} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import {isRecordMissing} from '@/atproto/xrpc'
import {attempt} from '@/base/attempt'
import * as Toast from '@/components/Toast'
import {isCancelledError} from '@/lib/errors/kinds'
import {logger} from '@/logger'
import {whileSignedIn} from '@/state/cache/toggle'
import {answeredOf} from '@/state/composer/answered'
import {submitOrKeep} from '@/state/posts/comments/submit'
import {type Answered, emptyComment, useUnsentComment} from '@/state/posts/comments/unsent'
import {useAgent} from '@/state/session'

/** One at a time, until it is stopped. */
function useSending(run: (signal: AbortSignal) => Promise<void>) {
  const [isSending, setSending] = useState(false)
  const isBusy = useRef(false)
  const control = useRef<AbortController>(undefined)
  const send = async () => {
    if (isBusy.current) return
    isBusy.current = true
    setSending(true)
    control.current = new AbortController()
    await run(control.current.signal)
    isBusy.current = false
    setSending(false)
  }
  return {isSending, send, stop: () => control.current?.abort()}
}

interface Options {
  postUri: string
  post: PostView
  replyTo?: Answered
  onSent: () => void
}

/** Sends the comment that stands in the field of this post. */
export function useSendComment({postUri, post, replyTo, onSent}: Options) {
  const {t} = useLingui()
  const agent = useAgent()
  const queryClient = useQueryClient()
  const [{text, media}] = useUnsentComment(postUri)
  return useSending(async signal => {
    // By the time of an answer, others may be writing here.
    const isCurrent = whileSignedIn()
    await attempt(
      async () => {
        const targetUri = replyTo?.uri ?? postUri
        const comment = {agent, queryClient, targetUri, text, media, signal}
        const answered = answeredOf(replyTo?.value.post ?? post)
        const outcome = await submitOrKeep(comment, {
          replyTo: answered,
          from: {commentsOf: postUri},
        })
        if (!isCurrent()) return
        // Whoever was away meanwhile may be writing another one.
        emptyComment(postUri, {text: text.trim(), hasMedia: !!media, answered: targetUri})
        // Else it waits for a network.
        if (outcome !== 'kept') onSent()
      },
      error => {
        if (!isCurrent() || isCancelledError(error)) return
        logger.error('comments: comment failed', {safeMessage: error})
        Toast.showError(
          error,
          isRecordMissing(error) ? t`The post you are replying to is gone` : undefined,
        )
      },
    )
  })
}
