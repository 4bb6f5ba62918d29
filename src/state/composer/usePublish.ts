import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import {isRecordMissing} from '@/atproto/xrpc'
import {useIsHere} from '@/base/useIsHere'
import {isCancelledError} from '@/lib/errors/kinds'
import {cleanError} from '@/lib/errors/texts'
import {logger} from '@/logger'
import type {ComposerOpts} from '@/state/composer/composer'
import {isFilmMissing, returnFilms, tellFilmGone} from '@/state/composer/films'
import {post} from '@/state/composer/post'
import {sendOnce, stopSending, tellProgress, useProgress} from '@/state/composer/sending'
import type {ComposerThread} from '@/state/composer/state'
import {postJob} from '@/state/composer/unsent'
import {getWritten} from '@/state/composer/written'
import {sendOrKeep} from '@/state/outbox/outbox'
import {getPostLanguages, useLanguagePrefsApi} from '@/state/preferences/languages'
import {useAgent} from '@/state/session'
import * as Toast from '@/state/shell/toasts'

interface Options {
  /** Where it is written. */
  at: string
  replyTo: ComposerOpts['replyTo']
  /** Does what belongs to the thread before and after it is sent. */
  around?: (send: () => Promise<string[]>, signal: AbortSignal) => Promise<string[]>
  /** The thread is out; these are its addresses. Its screen may be gone by then. */
  onDone: (uris: string[]) => void
  /** There is no network: it goes out by itself later. */
  onKept: () => void
}

const plainly = (send: () => Promise<string[]>) => send()

/** Sends what was written. Until it is out nothing of it is touched, and a failure says why in one line. */
export function usePublish({at, replyTo, around = plainly, onDone, onKept}: Options) {
  const {t} = useLingui()
  const agent = useAgent()
  const queryClient = useQueryClient()
  const {savePostLanguageToHistory} = useLanguagePrefsApi()
  const progress = useProgress(at)
  const [error, setError] = useState<string>()
  const isHere = useIsHere()

  const send = async (thread: ComposerThread, signal: AbortSignal) => {
    setError(undefined)
    const langs = getPostLanguages()
    const sendNow = () =>
      around(async () => {
        const onStateChange = (now: string) => tellProgress(at, now)
        const publication = {thread, replyTo: replyTo?.uri, onStateChange, langs, signal}
        return (await post(agent, queryClient, publication)).uris
      }, signal)
    const written = getWritten(at)
    const sendOrWait = async () => {
      // What it sells is put on sale with its seller looking on.
      if (!written || written.listing) return {sent: await sendNow()}
      const place = {replyTo, langs, from: {writtenAt: at}}
      return sendOrKeep(agent.assertDid, postJob(written, place), sendNow)
    }
    try {
      const outcome = await sendOrWait()
      return () => {
        savePostLanguageToHistory()
        if (outcome === 'kept') onKept()
        else onDone(outcome.sent)
      }
    } catch (failure) {
      if (!isCancelledError(failure)) {
        logger.error('composer: post failed', {safeMessage: failure})
      }
      if (isFilmMissing(failure, thread)) {
        return () => {
          // Where the post is open, its film says so itself.
          returnFilms(at)
          if (!isHere()) Toast.show(tellFilmGone(), {type: 'error'})
        }
      }
      const why = isRecordMissing(failure)
        ? t`The post you are replying to is gone`
        : cleanError(failure)
      return () => {
        if (isHere()) setError(why)
        else if (why) Toast.show(why, {type: 'error'})
      }
    }
  }
  const publish = (thread: ComposerThread) =>
    sendOnce(at, t`Sending…`, signal => send(thread, signal))
  const stop = () => {
    tellProgress(at, t`Stopping…`)
    stopSending(at)
  }
  return {publish, stop, progress, error, setError}
}
