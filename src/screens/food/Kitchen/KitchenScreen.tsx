import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Pizza_Stroke2_Corner0_Rounded as Pizza} from '@/components/icons/Pizza'
import {useReading} from '@/components/kit/reading'
import {SectionTitle} from '@/components/kit/SectionTitle'
import {LoadError} from '@/components/List/LoadError'
import {PagedList} from '@/components/List/PagedList'
import {Empty} from '@/components/notes/Empty'
import * as Prompt from '@/components/Prompt'
import {TeamClocks} from '@/components/places/TeamClocks'
import {FilterChips} from '@/components/studio/StudioScreen/FilterChips'
import {HeadButton, StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a} from '@/components/theme'
import type {FoodSettings} from '@/lib/food/api/settings'
import {type Line, linesOf, STAGES, type Stage, stageOf} from '@/lib/food/kitchen-orders'
import {foodOrderExtras} from '@/lib/food/order'
import {promisedAnew} from '@/lib/orders/promised'
import {soonText} from '@/lib/strings/dates'
import {isolated} from '@/lib/strings/text'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {announce} from '@/platform/accessibility'
import {useTickEveryMinute} from '@/state/device/tick'
import {useKitchenOrdersQuery} from '@/state/food/queries/orders'
import {useFoodSettingsQuery} from '@/state/food/queries/settings'
import {useSteps} from '@/state/food/useSteps'
import {useDisputesQuery} from '@/state/orders/queries/disputes'
import {useCalledOff} from '@/state/orders/useCalledOff'
import {useCashQuestion} from '@/state/orders/useCashQuestion'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {tellNoticed, useChanges} from '@/state/shell/noticed'
import {useInFront} from '@/state/studio/rooms/tab-focus'
import {MenuSheet, type Page} from '../Menu/MenuSheet'
import {OrderCard} from './OrderCard'
import {SettingSwitch} from './SettingSwitch'

/** The live orders of a kitchen, each with its next step. */
export function KitchenScreen() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const now = new Date(useTickEveryMinute())
  const [chosen, setStage] = useState<Stage>('all')
  const [page, setPage] = useState<Page>()
  const settings = useFoodSettingsQuery()
  const isInFront = useInFront()
  const query = useKitchenOrdersQuery(isInFront)
  const {data: orders = [], isError, refetch} = query
  useOthersNoticed(query.data, isInFront)
  // Without any order there is nothing to choose from.
  const stage = orders.length ? chosen : 'all'
  const shown = stage === 'all' ? orders : orders.filter(order => stageOf(order) === stage)
  const promised = promisedAnew(useDisputesQuery('seller', orders.length > 0).data)
  const cash = Prompt.usePromptControl()
  const cashQuestion = useCashQuestion()
  const {busy, advance, pending, confirm} = useSteps(cash.open)
  const question = pending && cashQuestion(pending.order, pending.next)
  const retry = () => void Promise.all([refetch(), settings.refetch()])
  const openMenu = () => navigation.navigate('MenuRoom')
  const sentence = t`The orders could not be loaded.`

  const draw = (line: Line) =>
    line.kind === 'order' ? (
      <OrderCard
        order={line.order}
        now={now}
        isBusy={busy.includes(line.order.id)}
        isPromisedAnew={promised.has(line.order.id)}
        onAdvance={() => advance(line.order)}
      />
    ) : (
      <Head line={line} />
    )
  return (
    <StudioScreen testID="kitchenScreen">
      <StudioHead
        title={t`Kitchen`}
        pills={orders.length > 0 && <Stages orders={orders} stage={stage} onChoose={setStage} />}
        buttons={
          <HeadButton
            testID="kitchenToMenu"
            icon={Pizza}
            label={t`Menu`}
            hint={t`Shows what people can order`}
            onPress={openMenu}
          />
        }
      />
      <PagedList
        items={linesOf(shown, now.getTime(), promised)}
        keyOf={line =>
          line.kind === 'order' ? line.order.id : line.kind === 'time' ? line.at : ''
        }
        renderItem={({item}) => draw(item)}
        query={{
          ...query,
          isFetchingNextPage: false,
          hasNextPage: false,
          fetchNextPage: refetch,
        }}
        list={{extraData: [busy, now.getTime(), promised]}}
        top={
          <View style={a.pb_md}>
            <TakingOrders
              settings={settings.data}
              isError={settings.isError}
              onRetry={retry}
              onOpen={setPage}
            />
            <TeamClocks
              at={shown.flatMap(order => foodOrderExtras(order).scheduledFor ?? [])}
              style={[a.px_lg, a.pt_md]}
            />
            {isError && orders.length > 0 && (
              <LoadError variant="row" sentence={sentence} onRetry={retry} />
            )}
          </View>
        }
        loading={
          <View style={a.px_lg}>
            <Loading rows={6} subtitle />
          </View>
        }
        failed={<LoadError variant="page" sentence={sentence} onRetry={retry} />}
        empty={
          settings.data?.exists === false ? (
            <Empty
              icon={Pizza}
              sentence={t`A kitchen begins with its menu.`}
              action={{label: t`Make the menu`, primary: true, onPress: openMenu}}
              page
            />
          ) : (
            <Empty
              icon={Pizza}
              sentence={
                stage === 'all'
                  ? t`All is served. New orders appear here by themselves.`
                  : t`There are no such orders.`
              }
              page
            />
          )
        }
      />
      <Prompt.Basic
        control={cash}
        title={question?.title ?? ''}
        description={question?.message}
        cancelButtonCta={question?.no}
        confirmButtonCta={question?.yes}
        onConfirm={confirm}
      />
      <MenuSheet page={page} onClose={() => setPage(undefined)} />
    </StudioScreen>
  )
}

/** A cook's hands are full: new orders are said, and what is called off doesn't only vanish. */
function useOthersNoticed(orders: CommerceOrder[] | undefined, isInFront: boolean) {
  const {t} = useLingui()
  const {listed} = useReading()
  const numbersOf = (some: CommerceOrder[]) =>
    listed(some.map(({id, orderNumber = id}) => isolated(`#${orderNumber}`)))
  const sayNew = (now: CommerceOrder[], before: CommerceOrder[]) => {
    const come = now.filter(({id}) => before.every(order => order.id !== id))
    const count = come.length
    const numbers = numbersOf(come)
    if (!count) return
    announce(t`${plural(count, {one: `New order: ${numbers}`, other: `New orders: ${numbers}`})}`)
  }
  const tellOff = (off: CommerceOrder[]) => {
    const count = off.length
    const numbers = numbersOf(off)
    const words = t`${plural(count, {one: `Order ${numbers} was cancelled`, other: `Orders ${numbers} were cancelled`})}`
    tellNoticed(words, false, {type: 'warning', duration: 8000})
  }
  useChanges(orders, sayNew, isInFront)
  useCalledOff(orders, tellOff, isInFront)
}

interface StagesProps {
  orders: Parameters<typeof stageOf>[0][]
  stage: Stage
  onChoose: (stage: Stage) => void
}

function Stages({orders, stage, onChoose}: StagesProps) {
  const {t} = useLingui()
  const names: Record<Stage, string> = {
    all: t({message: 'All', context: 'All orders'}),
    new: t({message: 'New', context: 'Orders'}),
    cooking: t`In the kitchen`,
    out: t({message: 'To hand over', context: 'Meals'}),
    served: t({message: 'To close', context: 'Orders'}),
  }
  const countOf = (key: Stage) => orders.filter(order => stageOf(order) === key).length
  return (
    <FilterChips
      label={t`Show`}
      items={STAGES.map(key => ({key, label: names[key], count: countOf(key)}))}
      chosen={stage}
      onChoose={onChoose}
    />
  )
}

function Head({line}: {line: Exclude<Line, {kind: 'order'}>}) {
  const {t, i18n} = useLingui()
  const time = line.kind === 'time' && soonText(i18n, line.at)
  return (
    <SectionTitle style={[a.px_lg, a.pt_lg, a.pb_sm, a.tabular]}>
      {time ? t`For ${time}` : t`They have it`}
    </SectionTitle>
  )
}

interface TakingProps {
  settings?: FoodSettings
  isError: boolean
  onRetry: () => void
  onOpen: (page: Page) => void
}

/** Whether buyers can order at all, which is switched off when the kitchen is full, and the way to its hours. */
function TakingOrders({settings, isError, onRetry, onOpen}: TakingProps) {
  const {t} = useLingui()
  if (settings?.exists === false) return null
  if (!settings && isError) {
    return (
      <LoadError
        variant="row"
        sentence={t`Whether you take orders could not be loaded.`}
        onRetry={onRetry}
      />
    )
  }
  return (
    <View style={[a.px_lg, a.pt_sm]}>
      <Surface>
        {settings ? (
          <SettingSwitch
            settings={settings}
            field="accepting_orders"
            label={t`Taking orders`}
            description={
              !settings.accepting_orders
                ? t`Buyers see that you are closed.`
                : settings.open_now === false
                  ? t`Outside your opening hours.`
                  : settings.lat === undefined
                    ? t`Buyers can’t find you yet: say where you cook.`
                    : t`Buyers can order now.`
            }
          />
        ) : (
          <Loading rows={1} subtitle />
        )}
        <Row
          testID="kitchenSettings"
          title={t`Opening hours, delivery, tips and place`}
          titleLines={2}
          chevron
          onPress={() =>
            onOpen({name: 'kitchen', isPlacing: !!settings && settings.lat === undefined})
          }
        />
      </Surface>
    </View>
  )
}
