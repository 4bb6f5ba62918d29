/*
 * Creates a theme from a template through the create mutation and tells how it went, by a haptic
 * and a toast on success or an error toast on failure.
 */
import {useLingui} from '@lingui/react/macro'
import {useOnce} from '@/base/useOnce'
import {isolated} from '@/lib/strings/text'
import type {ThemeTemplate} from '@/lib/web-store/api/themes'
import {useHaptics} from '@/state/preferences/useHaptics'
import * as Toast from '@/state/shell/toasts'
import {useCreateThemeMutation} from '@/state/web-store/queries/themes'

/** Makes a theme from a template. It bears the template's name, and is a draft at first. */
export function useInstall() {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const {isBusy, once} = useOnce({rests: 700})
  const {mutateAsync} = useCreateThemeMutation()
  const install = (template: ThemeTemplate) =>
    once(async () => {
      try {
        await mutateAsync({template_slug: template.slug, name: template.name})
        // Reached only once the mutation has resolved; a failure skips the haptic and the success
        // toast alike.
        playHaptic('Medium')
        const name = isolated(template.name)
        Toast.show(t`${name} is among your looks`, {type: 'success'})
      } catch (error) {
        Toast.showError(error)
      }
    })
  return {isBusy, install}
}
