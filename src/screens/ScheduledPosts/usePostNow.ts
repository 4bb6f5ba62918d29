import {useLingui} from '@lingui/react/macro'
import {isChangingAccount} from '@/base/account-scope'
import {useOnce} from '@/components/controls/useOnce'
import * as Toast from '@/components/Toast'
import {useOpenComposer} from '@/components/useOpenComposer'
import type {ScheduledPost} from '@/lib/api/mirvak/creator/plans'
import {isNetworkError, kindOf} from '@/lib/errors/kinds'
import {getWritten, onWritten} from '@/state/composer/written'
import {
  useDeleteScheduledPostMutation,
  useUpdateScheduledPostMutation,
} from '@/state/queries/creator/plans'
import {currentAccount} from '@/state/session/current-account'
import {type ComposerOpts, composer} from '@/state/shell/composer'

type OrLook = <Reply>(change: Promise<Reply>) => Promise<Reply>

/** Opens the composer with a planned post, which can't go out by itself meanwhile. */
export function usePostNow(orLook: OrLook) {
  const {t} = useLingui()
  const {openComposer} = useOpenComposer()
  const {once} = useOnce()
  const {mutateAsync: update} = useUpdateScheduledPostMutation()
  const {mutateAsync: remove} = useDeleteScheduledPostMutation()

  return (post: ScheduledPost) =>
    once(async () => {
      const {id, text, scheduled_at} = post
      const isPlanned = post.status === 'scheduled'
      const planAgain = () =>
        orLook(update({id, status: 'scheduled', scheduled_at: scheduled_at ?? undefined})).catch(
          () =>
            Toast.show(t`This post may be a draft now. Plan it again if it is to go out.`, {
              type: 'error',
            }),
        )
      if (isPlanned) {
        try {
          await orLook(update({id, status: 'draft'}))
        } catch (error) {
          Toast.showError(error)
          // It may have become a draft all the same.
          if (isNetworkError(error)) await planAgain()
          return
        }
      }
      let isOut = false
      const options: ComposerOpts = {
        text,
        logContext: 'Studio',
        onPostSuccess() {
          isOut = true
          void orLook(remove(id)).catch(error => {
            // Somebody has deleted it already.
            if (kindOf(error) === 'refused') return
            Toast.show(
              t`The planned post may still be in your list, as a draft. Delete it there.`,
              {
                type: 'error',
              },
            )
          })
        },
      }
      openComposer(options)
      if (isPlanned) onceLeft(options, () => !isOut && planAgain())
    })
}

/** Hears when what the composer was opened with is out or given up. What is set aside is neither. */
function onceLeft(options: ComposerOpts, tell: () => void) {
  const open = composer.get()
  if (open?.options !== options) return tell()
  const did = currentAccount.get()?.did
  let isBegun = false
  const stop = onWritten(() => {
    // Others at the phone see nothing of it: it waits for its writer.
    if (isChangingAccount() || currentAccount.get()?.did !== did) return
    if (getWritten(open.writtenAt)) isBegun = true
    else if (isBegun) {
      stop()
      // The composer tells of a post right after it has closed.
      queueMicrotask(tell)
    }
  })
}
