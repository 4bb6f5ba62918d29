/*
 * Asks for a verification and then reads the list again, because the outcome is taken from the
 * refetched status and not from the mutation's answer.
 */
import {useLingui} from '@lingui/react/macro'
import {useHaptics} from '@/components/controls/useHaptics'
import {useOnce} from '@/components/controls/useOnce'
import * as Toast from '@/components/Toast'
import type {CustomDomain} from '@/lib/api/mirvak/domains'
import {useVerifyDomainMutation} from '@/state/queries/storefront/domains'

/** Has a name's records looked up, one at a time. The card then shows what came of it. */
export function useCheck(refetch: () => Promise<{data?: CustomDomain[]}>) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const verify = useVerifyDomainMutation()
  const {isBusy, once} = useOnce()
  const run = (id: string) => {
    // A press while a check is still running gives no haptic.
    if (!isBusy) playHaptic('Light')
    once(async () => {
      try {
        await verify.mutateAsync(id)
        const {data} = await refetch()
        // Only a domain that is still `pending` gets a toast; another status, a missing domain or
        // a refetch without data stays silent here.
        const isStillOut = data?.some(one => one.id === id && one.status === 'pending')
        if (isStillOut) Toast.show(t`The records are not there yet. Try again in a few hours.`)
      } catch (error) {
        Toast.showError(error, t`The records could not be checked.`)
      }
    })
  }
  return {isBusy, run}
}
