import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {useReading} from '@/components/kit/reading'
import {LoadError} from '@/components/List/LoadError'
import {PagedList} from '@/components/List/PagedList'
import {Empty} from '@/components/notes/Empty'
import {useFoundSales} from '@/components/orders/useFoundSales'
import {
  OrderListSkeleton,
  SalesSummaryStripSkeleton,
} from '@/components/shop/commerce-placeholders/Skeletons'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {useListSearch} from '@/components/studio/StudioScreen/useListSearch'
import {atoms as a, useIsTextLarge} from '@/components/theme'
import {UNKNOWN} from '@/lib/money/money-view'
import {cashPendingJob} from '@/lib/orders/cash'
import {type OrderStep, TO_DO} from '@/lib/orders/statuses'
import type {Job} from '@/lib/team/api/jobs'
import {useReadyForPayout} from '@/state/money/queries/card-money'
import {useStoreCurrency} from '@/state/money/queries/seller'
import {useSalesSummaryQuery} from '@/state/orders/queries/orders'
import {withMore} from '@/state/queries/with-more'
import {useOwnsSums} from '@/state/studio/rooms/scope'
import {useStoreJobsQuery} from '@/state/team/queries/jobs'
import {FilterChip, SummaryCell} from './pieces'
import {SaleCard} from './SaleCard'

/** What the list can be narrowed to. */
const FILTERS: OrderStep[][] = [[], TO_DO, ['way'], ['done'], ['off']]

/** The shop's orders, each with its next step, under what they come to. */
export function SalesScreen() {
  const {t} = useLingui()
  const search = useListSearch(t`Search sales`)
  const [chosen, setChosen] = useState(0)
  const hasSums = useOwnsSums()
  const toDo = useSalesSummaryQuery(hasSums).data?.pending_orders
  const entries = [
    {title: t({message: 'All', context: 'All orders'})},
    {title: t`To do`, count: hasSums ? toDo : undefined},
    {title: t({message: 'On the way', context: 'Orders'})},
    {title: t({message: 'Done', context: 'Orders'})},
    {title: t({message: 'Cancelled', context: 'Orders'})},
  ]
  return (
    <StudioScreen testID="salesScreen">
      <StudioHead
        title={t`Sales`}
        search={search.field}
        buttons={search.button}
        pills={
          <DraggableScrollView
            current={chosen}
            contentContainerStyle={[a.gap_sm, a.px_lg, a.py_sm]}
          >
            {entries.map((entry, at) => (
              <FilterChip
                key={entry.title}
                {...entry}
                isSelected={at === chosen}
                onPress={() => setChosen(at)}
              />
            ))}
          </DraggableScrollView>
        }
      />
      <OrdersList filter={chosen} query={search.query} />
    </StudioScreen>
  )
}

const NO_JOBS: Job[] = []

interface ListProps {
  /** Which of the chips is chosen. */
  filter: number
  /** What is searched for. */
  query: string
}

export function OrdersList({filter: chosen, query: words}: ListProps) {
  const {t} = useLingui()
  const hasSums = useOwnsSums()
  const summary = useSalesSummaryQuery(hasSums)
  const steps = FILTERS[chosen] ?? []
  const {found, query} = useFoundSales({steps, words})
  const {data: jobs = NO_JOBS} = useStoreJobsQuery(undefined, 'done')
  const refetch = () => Promise.all([query.refetch(), ...(hasSums ? [summary.refetch()] : [])])
  return (
    <PagedList
      items={found}
      keyOf={({id}) => id}
      renderItem={({item}) => <SaleCard order={item} isCashDue={!!cashPendingJob(jobs, item)} />}
      query={withMore(query, {refetch})}
      list={{extraData: jobs, keyboardShouldPersistTaps: 'handled'}}
      top={
        hasSums ? (
          <View style={a.pb_md}>
            <Summary query={summary} />
          </View>
        ) : undefined
      }
      loading={<OrderListSkeleton count={4} />}
      failed={
        <LoadError
          variant="page"
          sentence={t`The orders could not be loaded.`}
          onRetry={() => void refetch()}
        />
      }
      empty={
        words ? (
          <Empty icon={Glass} sentence={t`No order matches.`} page />
        ) : (
          <Empty
            icon={Bag}
            sentence={
              !steps.length
                ? t`Nothing sold yet. Your orders will appear here.`
                : steps === TO_DO
                  ? t`There is nothing to do.`
                  : t`There are no such orders.`
            }
            page
          />
        )
      }
    />
  )
}

const STRIP = {gap: 1, borderRadius: 14}

function Summary({query}: {query: ReturnType<typeof useSalesSummaryQuery>}) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const isLarge = useIsTextLarge()
  const ready = useReadyForPayout()
  const {currency: own} = useStoreCurrency()
  if (query.isPending) return <SalesSummaryStripSkeleton />
  if (!query.data) return null
  const {pending_orders: toDo = 0, todayRevenue, month_revenue, currency = own} = query.data
  // A quarter of the width has no room for a currency: it stands with the label.
  const sum = (amount = 0) =>
    amount >= 100_000
      ? i18n.number(amount, {notation: 'compact', maximumFractionDigits: 0})
      : i18n.number(amount, Number.isInteger(amount) ? {} : {minimumFractionDigits: 2})
  const [today, month] = [t`Today`, t`This month`].map(label => `${label} · ${currency}`)
  // What came in can be in another currency than what the shop sells in by now.
  const due = `${t`To be paid out`} · ${own}`
  return (
    <View
      testID="salesSummary"
      style={[row, isLarge && a.flex_wrap, a.mx_lg, a.mt_sm, a.overflow_hidden, STRIP]}
    >
      <SummaryCell label={t`To do`} value={i18n.number(toDo)} highlight={toDo > 0} />
      <SummaryCell label={today} value={sum(todayRevenue)} />
      <SummaryCell label={month} value={sum(month_revenue)} />
      <SummaryCell label={due} value={ready === undefined ? UNKNOWN : sum(ready)} />
    </View>
  )
}
