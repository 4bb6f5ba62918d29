import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useDialogControl} from '@/components/Dialog'
import {OpenQuote_Stroke2_Corner0_Rounded as Quote} from '@/components/icons/OpenQuote'
import {RADIUS} from '@/components/kit/tokens'
import {List} from '@/components/List/List'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {Empty} from '@/components/notes/Empty'
import {OpenAsOther} from '@/components/notifications/OpenAsOther'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {TeamClocks} from '@/components/places/TeamClocks'
import {FilterChips} from '@/components/studio/StudioScreen/FilterChips'
import {StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {atoms as a} from '@/components/theme'
import type {QuoteRequest} from '@/lib/quotes/api/quotes'
import {askedFor, FILTERS, matchesFilter, type QuoteFilter, stayOf} from '@/lib/quotes/offer'
import {useQuoteRequestsQuery} from '@/state/quotes/queries/quotes'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {QuoteForm} from './QuoteForm'
import {RequestCard} from './RequestCard'
import {SellerDeclineSheet} from './SellerDeclineSheet'

const NONE: QuoteRequest[] = []
const newest = (one: QuoteRequest, other: QuoteRequest) =>
  (Date.parse(other.createdAt) || 0) - (Date.parse(one.createdAt) || 0)

/** The hours that a list of requests tells: stays and whole days have none. */
const hoursOf = (request: QuoteRequest) =>
  stayOf(request) ? [] : [request.proposedAt, askedFor(request).at].flatMap(at => at ?? [])

/** Jobs that people want a price for. */
export function SellerQuoteRequestsScreen() {
  const {t} = useLingui()
  const {data = NONE, isPending, isError, refetch} = useQuoteRequestsQuery({role: 'seller'})
  const [filter, setFilter] = useState<QuoteFilter>('new')
  const pull = usePull(refetch)
  const [chosen, setChosen] = useState<QuoteRequest>()
  const quoting = useDialogControl()
  const declining = useDialogControl()
  const bottom = useBottomBarOffset(24)

  const names: Record<QuoteFilter, string> = {
    all: t`All`,
    new: t({message: 'New', context: 'Requests that wait for an answer'}),
    quoted: t`Price sent`,
    booked: t({message: 'Booked', context: 'Requests that became bookings'}),
    closed: t({message: 'Closed', context: 'Requests that came to nothing'}),
  }
  const sentences: Record<QuoteFilter, string> = {
    all: t`Nobody has asked you for a price yet.`,
    new: t`Nobody is waiting for a price.`,
    quoted: t`No price is waiting for an answer.`,
    booked: t`No price has become a booking yet.`,
    closed: t`Nothing was declined or has expired.`,
  }
  const found = data.filter(request => matchesFilter(request, filter)).sort(newest)
  const opener = (sheet: typeof quoting) => (request: QuoteRequest) => {
    setChosen(request)
    sheet.open()
  }

  return (
    <StudioScreen testID="sellerQuotes">
      <StudioHead
        title={t`Quotes to answer`}
        pills={
          <FilterChips
            label={t`Which requests`}
            items={FILTERS.map(key => ({
              key,
              label: names[key],
              count:
                key === 'new'
                  ? data.filter(request => matchesFilter(request, key)).length
                  : undefined,
            }))}
            chosen={filter}
            onChoose={setFilter}
          />
        }
      />
      {isPending ? (
        <Loading />
      ) : isError && !data.length ? (
        <LoadError
          variant="page"
          sentence={t`The requests could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <List
          data={found}
          keyExtractor={({id}) => id}
          renderItem={({item}) => (
            <View style={[a.px_lg, a.pb_md]}>
              <RequestCard request={item} onQuote={opener(quoting)} onDecline={opener(declining)} />
            </View>
          )}
          contentContainerStyle={{paddingTop: 4, paddingBottom: bottom}}
          {...pull}
          ListHeaderComponent={
            <TeamClocks at={found.flatMap(hoursOf)} style={[a.px_lg, a.pb_sm]} />
          }
          ListEmptyComponent={
            <Empty icon={Quote} sentence={sentences[filter]} page>
              {PUSHES.map(reason => (
                <OpenAsOther key={reason} about={reason} />
              ))}
            </Empty>
          }
        />
      )}
      <QuoteForm control={quoting} request={chosen} />
      <SellerDeclineSheet control={declining} request={chosen} />
    </StudioScreen>
  )
}

/** What leads here: none of them names a request. */
const PUSHES = ['quote_requested', 'quote_accepted', 'quote_declined']

const Loading = () => {
  const {t} = useLingui()
  return (
    <View
      accessible
      role="progressbar"
      accessibilityLabel={t`Loading`}
      style={[a.px_lg, a.gap_md, a.pt_xs]}
    >
      {[240, 200, 240].map((height, at) => (
        <LoadingPlaceholder
          key={at}
          width="100%"
          height={height}
          style={{borderRadius: RADIUS.surface}}
        />
      ))}
    </View>
  )
}
