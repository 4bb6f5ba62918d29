import {useLingui} from '@lingui/react/macro'
import {type ComponentType, useDeferredValue, useState} from 'react'
import {Pressable, ScrollView, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useOpenDisputes} from '@/state/studio/duties/disputes'
import {firstWaiting} from '@/state/studio/duties/first'
import {useLowStockProducts} from '@/state/studio/duties/low-stock'
import {usePendingReturns} from '@/state/studio/duties/returns'
import {useUnfulfilledOrdersData} from '@/state/studio/duties/to-ship'
import {DisputesCard} from './DisputesCard'
import {DutyTab} from './DutyTab'
import {useDutyInk} from './ink'
import {LowStockCard} from './LowStockCard'
import {ExpandIcon} from './pictures'
import {ReturnsCard} from './ReturnsCard'
import {UnfulfilledOrdersCard} from './UnfulfilledOrdersCard'

type DutyKey = 'orders' | 'stock' | 'disputes' | 'returns'

/** `view`: where all of it stands. */
const DUTIES: {key: DutyKey; Card: ComponentType<{isAsked: boolean}>; view: string}[] = [
  {key: 'orders', Card: UnfulfilledOrdersCard, view: 'pipeline'},
  {key: 'stock', Card: LowStockCard, view: 'low-stock'},
  {key: 'disputes', Card: DisputesCard, view: 'disputes'},
  {key: 'returns', Card: ReturnsCard, view: 'returns'},
]

/** All that waits, not only what is shown; nothing while it is not known yet. */
function useCounts(): Record<DutyKey, number | undefined> & {isMoreStock: boolean} {
  const stock = useLowStockProducts()
  const orders = useUnfulfilledOrdersData()
  const countOf = ({items, isLoading}: {items: readonly unknown[]; isLoading: boolean}) =>
    isLoading ? undefined : items.length
  return {
    orders: countOf({items: orders.data?.items ?? [], isLoading: orders.isLoading}),
    stock: countOf(stock),
    isMoreStock: stock.isMore,
    disputes: countOf(useOpenDisputes()),
    returns: countOf(usePendingReturns()),
  }
}

/** What waits for the seller, a kind at a time. `onZoom` opens the focused view of a key. */
export function ActionTabs({onZoom}: {onZoom: (key: string) => void}) {
  const {t} = useLingui()
  // A row that scrolls sideways is mirrored as a whole, and each of its tabs back.
  const {mirror} = useReading()
  const counts = useCounts()
  const [chosen, setChosen] = useState<number>()
  /** Somebody pressed for it: a card that opens by itself costs as little as it can. */
  const [isAsked, setAsked] = useState(false)
  const first = firstWaiting(DUTIES.map(({key}) => counts[key]))
  // Chosen once, when it is known what there is; one that is emptied stays.
  if (chosen === undefined && first !== undefined) setChosen(first)
  const at = chosen ?? 0
  // The tab answers first, its card right after.
  const {key, Card, view} = DUTIES[useDeferredValue(at)]
  const labels: Record<DutyKey, string> = {
    orders: t`To ship`,
    stock: t`Stock`,
    disputes: t`Disputes`,
    returns: t`Returns`,
  }
  return (
    <View testID="duties">
      <ScrollView
        horizontal
        keyboardShouldPersistTaps="handled"
        role="tablist"
        accessibilityLabel={t`What is waiting for you`}
        showsHorizontalScrollIndicator={false}
        style={[mirror, {flexGrow: 0}]}
        contentContainerStyle={[a.px_lg, {gap: 16}]}
      >
        {DUTIES.map((duty, index) => (
          <DutyTab
            key={duty.key}
            testID={`duty-${duty.key}`}
            label={labels[duty.key]}
            count={counts[duty.key] ?? 0}
            isMore={duty.key === 'stock' && counts.isMoreStock}
            selected={index === at}
            onPress={() => {
              setChosen(index)
              setAsked(true)
            }}
          />
        ))}
      </ScrollView>
      <Card isAsked={isAsked} />
      {!!counts[key] && <SeeAll onPress={() => onZoom(view)} />}
    </View>
  )
}

function SeeAll({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  const {row} = useReading()
  const {strong} = useDutyInk()
  return (
    <Pressable
      role="button"
      testID="dutySeeAll"
      accessibilityHint={t`Opens the whole list`}
      hitSlop={{bottom: 4}}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.align_center,
        a.justify_center,
        {height: 40, gap: 6, opacity: pressed ? 0.6 : 1},
      ]}
    >
      <ExpandIcon color={strong} />
      <Text style={[a.text_xs, a.font_semi_bold, {color: strong}]}>{t`See all`}</Text>
    </Pressable>
  )
}
