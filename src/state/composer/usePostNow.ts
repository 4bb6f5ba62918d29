import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useIsHere} from '@/base/useIsHere'
import {useOnce} from '@/base/useOnce'
import type {ScheduledPost} from '@/lib/composer/api/plans'
import {isNetworkError, kindOf} from '@/lib/errors/kinds'
import {
  useDeleteScheduledPostMutation,
  useUpdateScheduledPostMutation,
} from '@/state/composer/queries/plans'
import {useOpenComposer} from '@/state/composer/useOpenComposer'
import * as Toast from '@/state/shell/toasts'

type OrLook = <Reply>(change: Promise<Reply>) => Promise<Reply>

/** Opens the composer with a planned post. It becomes a draft, so that it can't go out by itself, too. */
export function usePostNow(orLook: OrLook) {
  const {t} = useLingui()
  const {openComposer} = useOpenComposer()
  const {once} = useOnce()
  const isHere = useIsHere(useIsFocused())
  const {mutateAsync: update} = useUpdateScheduledPostMutation({waits: false})
  const {mutateAsync: remove} = useDeleteScheduledPostMutation()

  return ({id, text, status}: ScheduledPost) =>
    once(async () => {
      if (status === 'scheduled') {
        try {
          await orLook(update({id, status: 'draft'}))
        } catch (error) {
          // It may have become one all the same.
          const isUnsure = isNetworkError(error) || kindOf(error) === 'trouble'
          const unsure = t`This post may be a draft now. Plan it again if it is to go out.`
          if (isUnsure) Toast.show(unsure, {type: 'error'})
          else Toast.showError(error)
          return
        }
        Toast.show(t`This post is a draft until it is out.`)
        // Whoever has gone on meanwhile is not called back.
        if (!isHere()) return
      }
      openComposer({
        text,
        logContext: 'Studio',
        onPostSuccess() {
          void orLook(remove(id)).catch(error => {
            // Somebody has deleted it already.
            if (kindOf(error) === 'refused') return
            const left = t`The planned post may still be in your list, as a draft. Delete it there.`
            Toast.show(left, {type: 'error'})
          })
        },
      })
    })
}
