import {useLingui} from '@lingui/react/macro'
import {useOnce} from '@/base/useOnce'
import {useHaptics} from '@/state/preferences/useHaptics'
import * as Toast from '@/state/shell/toasts'
import {useCheckDomain} from '@/state/web-store/queries/domains'

/** Has a name's records looked up, one at a time. The card then shows what came of it. */
export function useCheck() {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const check = useCheckDomain()
  const {isBusy, once} = useOnce()
  const run = (id: string) => {
    if (!isBusy) playHaptic('Light')
    once(async () => {
      try {
        if ((await check(id)) === 'pending') {
          Toast.show(t`The records are not there yet. Try again in a few hours.`)
        }
      } catch (error) {
        Toast.showError(error, t`The records could not be checked.`)
      }
    })
  }
  return {isBusy, run}
}
