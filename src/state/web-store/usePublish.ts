/*
 * Publishes a theme, with a question in between when the backend wants the changes looked at
 * first. The first request accepts nothing; a reply that needs review leads to a dialog built from
 * its differences, and only a yes sends the request again with acceptance. Success ends in a
 * haptic, a toast and the caller's callback, while a refusal ends quietly.
 */
import {useLingui} from '@lingui/react/macro'
import {useOnce} from '@/base/useOnce'
import type {Published} from '@/lib/web-store/api/themes'
import {differencesOf} from '@/lib/web-store/theme-changes'
import {nameOfSection} from '@/lib/web-store/words'
import {useHaptics} from '@/state/preferences/useHaptics'
import {askFirst} from '@/state/shell/ask-first'
import {useTellFailure} from '@/state/shell/tell-failure'
import * as Toast from '@/state/shell/toasts'
import {usePublishThemeMutation} from '@/state/web-store/queries/themes'

interface Wish {
  id: string
  /** The toast that tells of it. */
  told?: string
  /** Runs once it is the store's. */
  done?: () => void
}

/** Makes a theme the store's. Where the store has changed since the theme was made, people see first what differs. */
export function usePublish() {
  const {t, i18n} = useLingui()
  const playHaptic = useHaptics()
  const {isBusy, once} = useOnce()
  const {mutateAsync} = usePublishThemeMutation()
  const {isInSight, fail} = useTellFailure()

  const review = ({message, differences}: Published) => {
    const lines = differencesOf(differences).map(({position, type}) => {
      const name = nameOfSection(words => i18n._(words), type)
      // A difference without a position, or with 0, is told by its name alone; position 3 gives
      // "Section 3: " and the name.
      return position ? t`Section ${position}: ${name}` : name
    })
    return askFirst({
      title: t`Look at these changes first`,
      message: [String(message ?? ''), lines.join('\n')].filter(Boolean).join('\n\n'),
      no: t`Cancel`,
      yes: t`Publish anyway`,
      isDestructive: true,
    })
  }
  const publish = ({id, told = t`Your web store is online`, done}: Wish) =>
    once(async () => {
      try {
        let reply = await mutateAsync({id})
        // A loop, since the accepted request may be answered with a review as well; people then
        // see the differences of that newer reply.
        while (reply.needs_review) {
          // Nobody would see the question once the screen is out of sight, so the failure is told
          // instead and nothing more is sent.
          if (!isInSight()) {
            return fail(
              null,
              t`Your web store shows its old look: see what has changed in it first.`,
            )
          }
          if (!(await review(reply))) return
          reply = await mutateAsync({id, acceptLiveChanges: true})
        }
        playHaptic('Medium')
        Toast.show(told, {type: 'success'})
        // Still inside the try: an error thrown by the callback is shown as a toast, although the
        // theme is published by then.
        done?.()
      } catch (error) {
        Toast.showError(error)
      }
    })
  return {isBusy, publish}
}
