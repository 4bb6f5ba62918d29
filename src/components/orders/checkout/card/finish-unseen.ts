import {i18n} from '@lingui/core'
import {showNotice} from '@/components/NoticeSheet'
import {paymentReceivedNotice} from '@/lib/money/payment-words'
import {queryClient} from '@/state/queries/client'
import {refresh} from '@/state/trade/queries/hooks'
import {PAID_CHANGES} from './paid-changes'
import {basketPayments, mealPayments, productPayments} from './payments'

/** Asks about payments that the app did not see end, and tells whoever paid that the money has arrived. */
export async function finishUnseen() {
  const forms = [productPayments, basketPayments, mealPayments]
  const ends = await Promise.all(forms.map(form => form.settle()))
  if (!ends.some(end => end?.is === 'paid')) return
  void refresh(queryClient, PAID_CHANGES)
  void showNotice(paymentReceivedNotice(i18n._.bind(i18n)))
}
