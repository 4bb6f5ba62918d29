import {currentAccount} from '@/state/session/current-account'
import type {ConfirmJob} from './jobs'
import {dropUnsent, sendOrKeep, useUnsent} from './outbox'

/** The same button says yes and withdraws it: the second tap of a hasty finger does neither. */
export const RESTS_MS = 600

/** The seller's yes to one sale, for as long as there is no network to give it over. */
export function useKeptConfirm(sale: ConfirmJob['sale'], saleId: string) {
  const item = useUnsent('confirm').find(({job}) => job.sale === sale && job.saleId === saleId)
  return {
    isWaiting: item !== undefined,
    /** Gives it over. Where that can't be done now it is kept for later, whoever is at the phone by then. */
    async send(confirm: () => Promise<unknown>) {
      const {did} = currentAccount.get()!
      return sendOrKeep(did, {kind: 'confirm', sale, saleId}, confirm)
    },
    /** What is just going out can't be withdrawn. */
    async withdraw() {
      const did = currentAccount.get()?.did
      if (!did || !item || item.isGoing || Date.now() - item.at < RESTS_MS) return
      dropUnsent(did, item.id)
    },
  }
}
