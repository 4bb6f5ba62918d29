import {isNetworkError} from '@/lib/errors/kinds'
import {currentAccount} from '@/state/session/current-account'
import type {ConfirmJob} from './jobs'
import {dropUnsent, keepForLater, useUnsent} from './outbox'

/** The same button says yes and withdraws it: the second tap of a hasty finger does neither. */
export const RESTS_MS = 600

/** The seller's yes to one sale, for as long as there is no network to give it over. */
export function useKeptConfirm(sale: ConfirmJob['sale'], saleId: string) {
  const item = useUnsent('confirm').find(({job}) => job.sale === sale && job.saleId === saleId)
  return {
    isWaiting: item !== undefined,
    /** What is just going out can't be withdrawn. */
    async withdraw() {
      const did = currentAccount.get()?.did
      if (did && item && !item.isGoing) dropUnsent(did, item.id)
    },
    /** Keeps it where a failure was for want of a network, and tells whether it was. */
    keep(error: unknown): boolean {
      const did = currentAccount.get()?.did
      if (!did || !isNetworkError(error)) return false
      keepForLater(did, {kind: 'confirm', sale, saleId})
      return true
    },
  }
}
