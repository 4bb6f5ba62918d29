import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {OpenQuote_Stroke2_Corner0_Rounded as Quote} from '@/components/icons/OpenQuote'
import {useReading} from '@/components/kit/reading'
import {LoadError} from '@/components/List/LoadError'
import {Icon} from '@/components/studio-kit/Icon'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Status} from '@/components/studio-kit/Status'
import {Surface} from '@/components/studio-kit/Surface'
import {NothingYet} from '@/components/trade/NothingYet'
import {writePrice} from '@/lib/currency/currency'
import {type MyQuote, quoteSellerName, sortQuoteRequests} from '@/lib/quotes/quotes'
import type {ListQuery} from '@/state/bookings/queries/buyer'
import {useBuyerQuoteStatus} from '@/state/quotes/useQuoteStatus'

/** What somebody has asked sellers to name a price for. */
export function QuotesPane({query}: {query: ListQuery<MyQuote>}) {
  const {t} = useLingui()
  const {data = [], isLoading, isError, refetch} = query
  if (isLoading) {
    return (
      <Surface>
        <Loading rows={3} subtitle />
      </Surface>
    )
  }
  if (isError && !data.length) {
    return (
      <LoadError
        variant="row"
        sentence={t`Your quotes could not be loaded.`}
        onRetry={() => void refetch()}
      />
    )
  }
  if (!data.length) {
    return (
      <NothingYet
        icon={Quote}
        sentence={t`Ask a seller for a price, and the answer will appear here.`}
      />
    )
  }
  return (
    <Surface>
      {sortQuoteRequests(data).map(request => (
        <QuoteRow key={request.id} request={request} />
      ))}
    </Surface>
  )
}

function QuoteRow({request}: {request: MyQuote}) {
  const {inLine, listed} = useReading()
  const {t, i18n} = useLingui()
  const navigation = useNavigation()
  const {id, quote} = request
  const title = request.serviceTitle || t`Service`
  const status = useBuyerQuoteStatus(request)
  const price = quote && writePrice(quote.amountCents / 100, quote.currency)
  const subtitle = inLine(quoteSellerName(request, i18n), price)
  return (
    <Row
      testID={`myQuote-${id}`}
      leading={<Icon icon={Quote} size="lg" />}
      title={title}
      subtitle={subtitle}
      titleLines={2}
      subtitleLines={2}
      trailing={<Status {...status} />}
      accessibilityLabel={listed([title, subtitle, status.label])}
      accessibilityHint={t`Opens the quote`}
      chevron
      onPress={() => navigation.navigate('MyQuotes', {id})}
    />
  )
}
