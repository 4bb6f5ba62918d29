/*
 * Gives the callbacks for the rows of looks, and the id of the look that is being worked on.
 * Activating asks first and then publishes, copying reports its own outcome, and deleting is
 * handed with its texts to `useRemove`.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useOnce} from '@/base/useOnce'
import {useRemove} from '@/components/shop/seller-list/useRemove'
import * as Toast from '@/components/Toast'
import {isolated} from '@/lib/strings/text'
import {useHaptics} from '@/state/preferences/useHaptics'
import {askFirst} from '@/state/shell/ask-first'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useDeleteThemeMutation, useDuplicateThemeMutation} from '@/state/web-store/queries/themes'
import {usePublish} from '@/state/web-store/usePublish'
import type {ThemeDeeds} from './ThemeRow'

/** What can be done with a look. */
export function useDeeds(): ThemeDeeds & {busyId?: string} {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const navigation = useNavigationDeduped()
  const {isBusy: isPublishing, publish} = usePublish()
  const copying = useOnce({rests: 700})
  const asking = useOnce()
  const {mutateAsync: copy} = useDuplicateThemeMutation()
  const remove = useRemove(useDeleteThemeMutation().mutateAsync)
  /** The look that is being copied or made active. */
  const [touchedId, setTouchedId] = useState<string>()
  // `touchedId` is never cleared. It counts only while a publish or a copy runs, so an old id
  // marks no row.
  return {
    busyId: isPublishing || copying.isBusy ? touchedId : undefined,
    onActivate: theme =>
      asking.once(async () => {
        const name = isolated(theme.name)
        const title = t`Show ${name} to visitors?`
        const message = t`It takes the place of the look that your web store has now.`
        const isSure = await askFirst({title, message, no: t`Cancel`, yes: t`Make active`})
        if (!isSure) return
        // Set only after the yes, and before `publish`, so that the right row is marked once
        // publishing begins.
        setTouchedId(theme.id)
        // Not awaited here: `asking` guards the question, and `isPublishing` marks the time after
        // it.
        publish({id: theme.id, told: t`Your web store shows ${name} now`})
      }),
    onLook: ({id}) => navigation.navigate('StorefrontLook', {themeId: id}),
    onCopy: ({id}) =>
      copying.once(async () => {
        setTouchedId(id)
        try {
          // The haptic and the toast wait for the copy; a failure skips both and is shown instead.
          await copy({id})
          playHaptic('Medium')
          Toast.show(t`The copy is among your looks`, {type: 'success'})
        } catch (error) {
          Toast.showError(error)
        }
      }),
    onDelete: theme => {
      const name = isolated(theme.name)
      remove(theme.id, {
        title: t`Delete ${name}?`,
        message: t`Its colours and pages will be gone. What visitors see stays as it is.`,
        done: t`The look is deleted`,
      })
    },
  }
}
