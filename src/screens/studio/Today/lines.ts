import {useLingui} from '@lingui/react/macro'
import {useTickEveryMinute} from '@/components/controls/tick'
import {useSaleTitle} from '@/components/shop/seller-list/sale-state'
import {moneyText} from '@/components/studio-kit/Money'
import type {Sale} from '@/lib/orders/sale'
import {whenText} from '@/lib/orders/when'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import type {TodayLine} from './parts'

/** A sale as a line: it reads as in the list of orders. */
export function useSaleLine() {
  const {t, i18n} = useLingui()
  const titleOf = useSaleTitle()
  const getTimeAgo = useGetTimeAgo()
  const minute = useTickEveryMinute()
  return (sale: Sale): TodayLine => ({
    id: `${sale.kind}:${sale.id}`,
    title: titleOf(sale),
    detail:
      sale.kind === 'order'
        ? t`Ordered ${getTimeAgo(sale.at, new Date(minute))}`
        : whenText(i18n.locale, sale.at, null, sale.unit, sale.unitCount),
    figure: moneyText(sale.total, sale.currency, i18n.locale).shown,
  })
}
