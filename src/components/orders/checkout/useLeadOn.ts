import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useIsHere} from '@/base/useIsHere'
import {useOpensLate} from '@/components/Toast/useOpensLate'
import {useIsInSight} from '@/state/shell/in-sight'
import {isCoveredNow} from '@/state/shell/layers'
import {navigationRef} from '@/state/shell/navigation/ref'

const pageInFront = () =>
  navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : undefined

/**
 * Opens the page that an order leads to. What its buyer has opened meanwhile, or gone on to, stays: there a toast
 * leads on, or does what is there for `afterwards`.
 */
export function useLeadOn() {
  const {t} = useLingui()
  const isInSight = useIsHere(useIsInSight())
  const openLate = useOpensLate()
  // A sheet is drawn outside of its page, and has closed by the answer.
  const [page] = useState(pageInFront)
  return (open: () => void, afterwards = open) => {
    if (isInSight() || (pageInFront() === page && !isCoveredNow())) open()
    else void openLate(afterwards, t`Your order has been placed successfully`)
  }
}
