import {useLingui} from '@lingui/react/macro'
import {Calendar_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/Calendar'
import {useReading} from '@/components/kit/reading'
import {money} from '@/components/trade/money'
import {buyerQuoteStatus, quoteSellerName} from '@/lib/quotes/quotes'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import type {TodayState} from '@/state/studio/today'
import {type DayPart, hasSome} from './DayParts'

/** The prices that sellers have named to the user: each is valid for some days only. */
export function usePrices(today: TodayState, isRTL: boolean): DayPart {
  const {t, i18n} = useLingui()
  const {inLine} = useReading()
  const navigation = useNavigationDeduped()
  const isTold = today.kind === 'shop' || today.kind === 'person'
  const prices = isTold ? today.prices : null
  return {
    key: 'prices',
    isThere: hasSome(prices),
    section: {
      testID: 'todayPrices',
      title: t`Prices for you`,
      lines: (prices ?? []).map(request => {
        const {id, serviceTitle, quote} = request
        return {
          id,
          title: serviceTitle || t`Service`,
          detail: inLine(quoteSellerName(request, i18n), buyerQuoteStatus(request, i18n).label),
          figure: quote ? money(quote.amountCents / 100, quote.currency) : undefined,
          icon: Calendar,
        }
      }),
      isRTL,
      onOpen: ({id}) => navigation.navigate('MyQuotes', {id}),
      onMore: () => navigation.navigate('MyQuotes'),
    },
  }
}
