import {useLingui} from '@lingui/react/macro'
import {useIsHere} from '@/base/useIsHere'
import {useOpensLate} from '@/components/Toast/useOpensLate'
import {useIsInSight} from '@/state/shell/in-sight'
import {isCoveredNow} from '@/state/shell/layers'

/**
 * Opens the page that an order leads to. What its buyer has opened over the screens meanwhile stays: there a toast
 * leads on.
 */
export function useLeadOn() {
  const {t} = useLingui()
  const isInSight = useIsHere(useIsInSight())
  const openLate = useOpensLate()
  return (open: () => void) => {
    if (isInSight() || !isCoveredNow()) open()
    else void openLate(open, t`Your order has been placed successfully`)
  }
}
