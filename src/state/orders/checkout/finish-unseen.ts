import {i18n} from '@lingui/core'
import {createOnce} from '@/base/once'
import {paymentReceivedNotice} from '@/lib/money/payment-words'
import {queryClient} from '@/state/queries/client'
import {showNotice} from '@/state/shell/notices'
import {refresh} from '@/state/trade/queries/hooks'
import {PAID_CHANGES} from './paid-changes'
import {basketPayments, mealPayments, productPayments} from './payments'

/**
 * Asks about payments whose end the backend has not told, and tells whoever was not thanked that the money has
 * arrived. Resolves to whether some are still open.
 */
export const finishUnseen = createOnce(async (): Promise<boolean> => {
  const forms = [productPayments, basketPayments, mealPayments]
  const ends = await Promise.all(forms.map(form => form.follow()))
  const hasArrived = ends.includes('arrived')
  if (hasArrived || ends.includes('changed')) void refresh(queryClient, PAID_CHANGES)
  if (hasArrived) void showNotice(paymentReceivedNotice(i18n._.bind(i18n)))
  return ends.includes('waits')
})
