import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useRef, useState} from 'react'
import * as Toast from '@/components/Toast'
import {useIsHere} from '@/components/useIsHere'
import {isCancelledError} from '@/lib/errors/kinds'
import {cleanError} from '@/lib/errors/texts'
import {logger} from '@/logger'
import {post} from '@/state/composer/post'
import type {ComposerThread} from '@/state/composer/state'
import {toPostLanguages, useLanguagePrefs, useLanguagePrefsApi} from '@/state/preferences/languages'
import {useAgent} from '@/state/session'

interface Options {
  replyTo: string | undefined
  /** Does what belongs to the thread before and after it is sent. */
  around?: (send: () => Promise<string[]>) => Promise<string[]>
  /** The thread is out; these are its addresses. Its screen may be gone by then. */
  onDone: (uris: string[]) => void
}

/** Sends what was written. Until it is out nothing of it is touched, and a failure says why in one line. */
export function usePublish({replyTo, around = send => send(), onDone}: Options) {
  const {t} = useLingui()
  const agent = useAgent()
  const queryClient = useQueryClient()
  const {postLanguage} = useLanguagePrefs()
  const {savePostLanguageToHistory} = useLanguagePrefsApi()
  const [progress, setProgress] = useState<string>()
  const [error, setError] = useState<string>()
  const isBusy = useRef(false)
  const isHere = useIsHere()
  const control = useRef<AbortController>(undefined)

  const publish = async (thread: ComposerThread) => {
    if (isBusy.current) return
    isBusy.current = true
    control.current = new AbortController()
    const {signal} = control.current
    setError(undefined)
    setProgress(t`Sending…`)
    const langs = toPostLanguages(postLanguage)
    try {
      const uris = await around(async () => {
        const sent = await post(agent, queryClient, {
          thread,
          replyTo,
          onStateChange: setProgress,
          langs: langs.length ? langs : undefined,
          signal,
        })
        return sent.uris
      })
      savePostLanguageToHistory()
      onDone(uris)
    } catch (failure) {
      if (!isCancelledError(failure)) {
        logger.error('composer: post failed', {safeMessage: failure})
      }
      const said = cleanError(failure)
      const isGone = said.includes('not locate record')
      const why = isGone ? t`The post you are answering is gone` : said
      if (isHere()) setError(why)
      else if (why) Toast.show(why, {type: 'error'})
    }
    isBusy.current = false
    setProgress(undefined)
  }
  /** What was written stays. A post that is all but out goes out. */
  const stop = () => {
    setProgress(t`Stopping…`)
    control.current?.abort()
  }
  return {publish, stop, progress, error, setError}
}
