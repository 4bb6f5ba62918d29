import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useEffectEvent, useRef, useState} from 'react'
import {View} from 'react-native'
import {useSteadyOrder} from '@/base/steady-order'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {PageTitle} from '@/components/kit/PageTitle'
import * as Layout from '@/components/Layout'
import type {ListRef} from '@/components/List/List'
import {LoadError} from '@/components/List/LoadError'
import {PagedList} from '@/components/List/PagedList'
import {Empty} from '@/components/notes/Empty'
import {TeamClocks} from '@/components/places/TeamClocks'
import {FilterChips} from '@/components/studio/StudioScreen/FilterChips'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a, useTheme} from '@/components/theme'
import {useInTime} from '@/lib/async/slow-values'
import {type Sale, soldHours} from '@/lib/orders/sale'
import {firstStage} from '@/lib/orders/sales-pages'
import type {SaleStage} from '@/lib/orders/stages'
import {useCurrentZone} from '@/state/device/current-zone'
import {useTickEveryMinute} from '@/state/device/tick'
import {useIsSeller, useOwnStoreQuery} from '@/state/money/queries/seller'
import {useDoneSales, useOpenSales} from '@/state/orders/useSales'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {useIsInFront, useWhileInFront} from '@/state/shell/navigation/in-front'
import {refresh} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {BuyerOrders} from './BuyerOrders'
import {CalendarDoor} from './CalendarDoor'
import {Doors} from './Doors'
import {MoneyLine} from './MoneyLine'
import {SaleRow} from './SaleRow'

/** So long the page waits for all that is to be done. */
const SALES_MS = 1500

interface Line {
  key: string
  sale: Sale
}

const STAGES: SaleStage[] = ['to_confirm', 'today', 'upcoming', 'done']

export function OrdersRoot() {
  const {t} = useLingui()
  const isSeller = useIsSeller()
  const {data, isError} = useOwnStoreQuery()
  const zone = useCurrentZone()
  if (isSeller) return <SellerOrders key={zone} />
  if (data !== undefined || isError) return <BuyerOrders key={zone} />
  // Nobody is shown purchases for a moment, and then sales.
  return (
    <Layout.Screen testID="v1Orders">
      <PageTitle title={t`Orders`} />
      <View style={a.px_lg}>
        <Loading rows={6} subtitle />
      </View>
    </Layout.Screen>
  )
}

/** All that somebody sells, by what is to be done with it. */
function SellerOrders() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const now = new Date(useTickEveryMinute())
  const open = useOpenSales(now)
  const {stages} = open
  const isInFront = useIsInFront()
  // Several lists bring them: each would push what the others have brought.
  const inTime = useInTime(!open.isPending, SALES_MS, isInFront)
  const isPending = inTime === undefined
  const {steady, startOver: orderAnew} = useSteadyOrder(isInFront)
  const [chosen, setChosen] = useState<SaleStage>()
  // Chosen once, when it is known what there is; a stage that is emptied stays.
  if (!chosen && !isPending) setChosen(firstStage(stages))
  const stage = chosen ?? 'to_confirm'

  const list = useRef<ListRef<Line>>(null)
  const startOver = useEffectEvent(() => {
    list.current?.scrollToOffset({offset: 0, animated: true})
    setChosen(firstStage(stages))
    orderAnew()
    void open.refetch()
  })
  useWhileInFront(() => listenSoftReset(() => startOver()))

  const isDone = stage === 'done'
  const done = useDoneSales(isDone)
  const sales = isDone ? done.sales : isPending ? [] : stages[stage]
  const isError = isDone ? done.isError : open.isError
  const failure = isError ? new Error('Sales are missing') : null
  const queryClient = useQueryClient()
  /** The money and the returns above the list are read anew with it. */
  const refetch = async () => {
    void refresh(queryClient, [COMMERCE_QUERY_KEYS.money, COMMERCE_QUERY_KEYS.returns])
    const answers = await (isDone ? done.query.refetch() : open.refetch())
    orderAnew()
    return answers
  }
  const retry = () => void refetch()
  const query = isDone
    ? {...done.query, refetch, error: sales.length ? null : done.query.error}
    : {
        isPending,
        isFetching: isPending,
        isFetchingNextPage: false,
        hasNextPage: false,
        error: sales.length ? null : failure,
        refetch,
        fetchNextPage: open.refetch,
      }

  const names: Record<SaleStage, string> = {
    to_confirm: t`To confirm`,
    today: t`Today`,
    upcoming: t({message: 'Upcoming', context: 'Sales'}),
    done: t({message: 'Done', context: 'Sales that are over'}),
  }
  const top = (
    <View style={a.pb_xs}>
      <Doors />
      <MoneyLine now={now} />
      {/* Their counts make them wider, and choose the first. */}
      <View style={isPending && {opacity: 0}} pointerEvents={isPending ? 'none' : 'auto'}>
        <FilterChips
          testID="saleStages"
          label={t`Your sales`}
          items={STAGES.map(key => ({
            key,
            label: names[key],
            // One that comes late would make its chip wider, and push the others.
            count: key === 'done' || !inTime ? undefined : stages[key].length,
          }))}
          chosen={stage}
          onChoose={setChosen}
        />
      </View>
      <TeamClocks at={soldHours(sales)} style={[a.px_lg, a.pt_xs]} />
    </View>
  )

  return (
    <Layout.Screen testID="v1Orders" style={atoms.bg}>
      <PageTitle title={t`Your sales`} action={<CalendarDoor />} />
      <PagedList
        ref={list}
        items={steady(
          stage,
          sales.map((sale): Line => ({key: `${sale.kind}:${sale.id}`, sale})),
        )}
        keyOf={({key}) => key}
        renderItem={({item}) => <SaleRow sale={item.sale} now={now} />}
        top={top}
        end={
          isError && (
            <LoadError
              variant="row"
              sentence={t`Some of your sales could not be loaded.`}
              onRetry={retry}
            />
          )
        }
        query={query}
        loading={
          <View style={a.px_lg}>
            <Loading rows={6} leading="picture" subtitle />
          </View>
        }
        empty={<Nothing stage={stage} />}
        failed={
          <LoadError variant="page" sentence={t`Your sales could not be loaded.`} onRetry={retry} />
        }
      />
    </Layout.Screen>
  )
}

function Nothing({stage}: {stage: SaleStage}) {
  const {t} = useLingui()
  const sentences: Record<SaleStage, string> = {
    to_confirm: t`Nothing is waiting for you to confirm.`,
    today: t`There is nothing to do today.`,
    upcoming: t`Nothing is on its way, and nobody has booked ahead.`,
    done: t`What you have sold will appear here.`,
  }
  return <Empty icon={Bag} sentence={sentences[stage]} page />
}
