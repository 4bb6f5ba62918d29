/*
 * Checks what is written, publishes it and tidies up afterwards. `send` stops at the first post
 * without a needed description; otherwise it drops empty posts, adds title and sound, and hands
 * the thread to `usePublish`. That calls back either `onDone`, with the addresses of the new
 * posts, or `onKept`.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {tellKept} from '@/components/composer/unsent/tell-kept'
import * as Toast from '@/components/Toast'
import {type ComposerOpts, leaveComposer} from '@/state/composer/composer'
import type {useSale} from '@/state/composer/listing/useSale'
import {useCleanupPublishedDraftMutation} from '@/state/composer/queries/drafts/mutations'
import {lacksAltText, withoutEmpty} from '@/state/composer/readiness'
import {soundIdOf} from '@/state/composer/sound'
import {withAdditions} from '@/state/composer/title'
import {usePublish} from '@/state/composer/usePublish'
import {getWritten} from '@/state/composer/written'
import {useRequireAltTextEnabled} from '@/state/preferences'
import {emitPostCreated} from '@/state/shell/navigation/events'
import {useUseSoundMutation} from '@/state/sounds/queries/changes'

interface Options {
  at: string
  options: ComposerOpts
  hasSound: boolean
  sale: ReturnType<typeof useSale>
}

/** Sends what is written, once its pictures have the descriptions that they need. */
export function useSend({at, options, hasSound, sale}: Options) {
  const {t} = useLingui()
  const {replyTo} = options
  const needsAltText = useRequireAltTextEnabled()
  const {mutate: cleanUp} = useCleanupPublishedDraftMutation()
  const {mutate: countUse} = useUseSoundMutation()
  /** Emptied meanwhile, it is no more what somebody waits for. */
  const whoWaits = () => (replyTo ? options : (getWritten(at)?.options ?? options)).onPostSuccess
  const {publish, ...sending} = usePublish({
    at,
    replyTo,
    around: sale.sell,
    // Draft, sound and waiting callback are all read before `leaveComposer`, since they come from
    // what is stored under `at`. The callback itself runs only after the composer has been left.
    onDone: uris => {
      const written = getWritten(at)
      const {draftId, originalLocalRefs} = written?.state ?? {}
      const soundId = written && soundIdOf(written)
      if (soundId) countUse({soundId, input: {postUri: uris[0]}})
      if (draftId) cleanUp({draftId, originalLocalRefs})
      const tell = whoWaits()
      leaveComposer(at)
      tell?.(uris)
      emitPostCreated()
      if (replyTo) Toast.show(t`Your reply is out`, {type: 'success'})
      else sale.tellOut(uris[0])
    },
    // Nothing is out yet, so whoever waits for a new post gets an empty list; for a reply nobody
    // is told.
    onKept() {
      const tell = whoWaits()
      leaveComposer(at)
      if (!replyTo) tell?.([])
      tellKept()
    },
  })
  /** The first post that lacked a description when it was to go out. */
  const [undescribed, setUndescribed] = useState<{postId: string}>()
  const send = () => {
    const written = getWritten(at)
    if (!written) return
    const {title, state} = written
    // False when descriptions aren't required, undefined when none is missing: both let the post
    // go out, and line up with clearing `undescribed`.
    const lacking = needsAltText && state.thread.posts.find(lacksAltText)
    setUndescribed(lacking ? {postId: lacking.id} : undefined)
    if (lacking) return
    const thread = withoutEmpty(state.thread, !!title?.trim())
    void publish(withAdditions(thread, {title, hasSound}))
  }
  return {...sending, send, undescribed}
}
