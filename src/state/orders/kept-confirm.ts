import {registerJob} from '@/state/outbox/jobs'
import {dropUnsent, sendOrKeep, useUnsent} from '@/state/outbox/outbox'
import {currentAccount} from '@/state/session/current-account'

/** The seller's yes to an order or a booking. */
export interface ConfirmJob {
  kind: 'confirm'
  sale: 'order' | 'booking'
  saleId: string
}

declare module '@/state/outbox/jobs' {
  interface Jobs {
    confirm: ConfirmJob
  }
}

registerJob('confirm', {line: 'own', about: ({sale, saleId}) => `${sale} ${saleId}`})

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
