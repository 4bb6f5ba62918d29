import {useLingui} from '@lingui/react/macro'
import {useTellFailure} from '@/state/shell/tell-failure'

/**
 * `useTellFailure` for an order. Whoever leaves it before its last request goes out, or before its card sheet opens,
 * orders nothing, and is told so.
 */
export function useTellUnordered(...place: Parameters<typeof useTellFailure>) {
  const {t} = useLingui()
  const {isHere, isInSight, fail} = useTellFailure(...place)
  const leftWords = t`You left before it was ordered. Nothing has been ordered.`
  return {
    isHere,
    fail,
    /** The last look before an order goes out: it fails once the buyer has left. */
    async checkHere(check?: () => Promise<unknown>) {
      await check?.()
      if (!isHere()) throw new Error(leftWords)
    },
    /** The card sheet was closed, or never opened. */
    unpaid() {
      if (!isInSight()) fail(null, leftWords)
    },
  }
}
