/*
 * Collects in one hook the translator, colours, names and labels that rows are written with, so
 * that the functions that describe a row need no hooks of their own. Ages and dates count from the
 * same now, which comes from a minute tick, so they move on without new data.
 */
import {useLingui} from '@lingui/react'
import {useBuyerName} from '@/components/orders/useBuyerName'
import {useReturnReasonLabels} from '@/components/orders/useReturnLabels'
import {useStatusColors} from '@/components/theme'
import {useCustomerName} from '@/screens/orders/Customers/useCustomerName'
import {useSegmentLabels} from '@/screens/orders/Customers/words'
import {useReasonLabels} from '@/screens/orders/Dispute/labels'
import {useDiscountWords} from '@/screens/shop/Discounts/useWords'
import {whenWords} from '@/screens/shop/Market/words'
import {useTickEveryMinute} from '@/state/device/tick'
import {timeAgo} from './time-ago'

/**
 * Any string may be looked up and may find nothing, so a caller has to bring its own fallback.
 */
type Labels = Readonly<Record<string, string | undefined>>

/** What the rows of every kind are written with, among it the labels of the pages that they lead to. */
export function useRowWords() {
  const {i18n, _} = useLingui()
  const now = useTickEveryMinute()
  return {
    i18n,
    _,
    colors: useStatusColors(),
    ageOf: (time: string | number | undefined) => timeAgo(time, {now, i18n: {_}}),
    /** For what is still to come. */
    dateOf: (time = '') =>
      Number.isNaN(Date.parse(time)) ? '' : whenWords(time, _, new Date(now)),
    buyerName: useBuyerName(),
    customerName: useCustomerName(),
    discount: useDiscountWords(),
    disputeReasons: useReasonLabels() as Labels,
    returnReasons: useReturnReasonLabels() as Labels,
    segments: useSegmentLabels() as Labels,
  }
}

export type RowWords = ReturnType<typeof useRowWords>
