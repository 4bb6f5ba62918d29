import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {ChosenMark} from '@/components/controls/ChosenMark'
import {CircleBanSign_Stroke2_Corner0_Rounded as CallOff} from '@/components/icons/CircleBanSign'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {useReading} from '@/components/kit/reading'
import {LoadError} from '@/components/List/LoadError'
import {PagedList} from '@/components/List/PagedList'
import {Empty} from '@/components/notes/Empty'
import {OrderCard} from '@/components/orders/OrderCard'
import {orderRole} from '@/components/orders/role'
import {useBuyerName} from '@/components/orders/useBuyerName'
import {useFoundSales} from '@/components/orders/useFoundSales'
import {useOrderFacts} from '@/components/orders/useOrderFacts'
import {Narrowing} from '@/components/shop/seller-list/Narrowing'
import {SelectionBar} from '@/components/shop/seller-list/SelectionBar'
import {type Selection, useSelection} from '@/components/shop/seller-list/selection'
import {FilterChips} from '@/components/studio/StudioScreen/FilterChips'
import {HeadButton, StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {useListSearch} from '@/components/studio/StudioScreen/useListSearch'
import {Loading} from '@/components/studio-kit/Loading'
import {toneForRole} from '@/components/studio-kit/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {sellerStatusOf} from '@/lib/orders/sale'
import {type Letter, lettersOf} from '@/lib/orders/shared-moves'
import {sellerLabelOf} from '@/lib/shop/market/order-status'
import {upperFirst} from '@/lib/strings/text'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {type Batch, useBatch} from '@/state/orders/useBatch'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

const FILTERS = ['all', 'confirm', 'send', 'way', 'done'] as const
type Filter = (typeof FILTERS)[number]

/** All orders of the shop, to be moved on one by one or many at once. */
export function OrdersCommandScreen() {
  const {t} = useLingui()
  const [filter, setFilter] = useState<Filter>('all')
  const search = useListSearch(t`Search orders`)
  const {orders, found, query} = useFoundSales({
    steps: filter === 'all' ? [] : [filter],
    words: search.query,
  })
  const {isError} = query
  const selection = useSelection(found.map(({id}) => id))
  const chosen = found.filter(({id}) => selection.ids.includes(id))
  const batch = useBatch(chosen, selection.end)
  const showAll = () => {
    setFilter('all')
    search.close()
  }
  const hasAny = orders.length > 0 || filter !== 'all' || query.isPending

  return (
    <StudioScreen testID="ordersCommand">
      {selection.isOn ? (
        <>
          <SelectionBar selection={selection} isBusy={batch.isBusy}>
            <BatchActions letters={lettersOf(chosen)} batch={batch} />
          </SelectionBar>
          <Narrowing search={search}>
            <Filters chosen={filter} onChoose={setFilter} />
          </Narrowing>
        </>
      ) : (
        <StudioHead
          title={t`All orders`}
          search={search.field}
          pills={hasAny && <Filters chosen={filter} onChoose={setFilter} />}
          buttons={orders.length > 0 && !isError && search.button}
        />
      )}
      <PagedList
        items={found}
        keyOf={({id}) => id}
        renderItem={({item}) => (
          <OrderRow order={item} selection={selection} isBusy={batch.isBusy} />
        )}
        query={query}
        list={{extraData: selection.ids, keyboardShouldPersistTaps: 'handled'}}
        loading={
          <View style={a.px_lg}>
            <Loading rows={6} leading="face" subtitle />
          </View>
        }
        failed={
          <LoadError
            variant="page"
            sentence={t`The orders could not be loaded.`}
            onRetry={() => void query.refetch()}
          />
        }
        empty={
          hasAny || search.query ? (
            <Empty
              icon={Glass}
              sentence={t`No order matches.`}
              action={{label: t`Show all`, onPress: showAll}}
              page
            />
          ) : (
            <Empty icon={Bag} sentence={t`Nothing sold yet. Your orders will appear here.`} page />
          )
        }
      />
    </StudioScreen>
  )
}

interface FiltersProps {
  chosen: Filter
  onChoose: (filter: Filter) => void
}

function Filters(props: FiltersProps) {
  const {t} = useLingui()
  const names: Record<Filter, string> = {
    all: t({message: 'All', context: 'All orders'}),
    confirm: t`To confirm`,
    send: t({message: 'To send', context: 'Orders'}),
    way: t({message: 'On the way', context: 'Orders'}),
    done: t({message: 'Done', context: 'Orders'}),
  }
  return (
    <FilterChips
      label={t`Which orders`}
      items={FILTERS.map(key => ({key, label: names[key]}))}
      {...props}
    />
  )
}

function BatchActions({letters, batch}: {letters: Letter[]; batch: Batch}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const labels: Record<Letter, string> = {
    C: t`Confirm`,
    S: t({message: 'Sent', context: 'A button'}),
    D: t({message: 'Delivered', context: 'Orders'}),
    K: t`Delivered and paid`,
    X: t`Cancel the orders`,
  }
  const buttons = letters.map(letter =>
    letter === 'X' ? (
      <HeadButton
        key={letter}
        testID="batch-X"
        icon={CallOff}
        label={labels.X}
        hint={t`Asks first`}
        onPress={() => batch.handleBatch(letter)}
      />
    ) : (
      <Button
        key={letter}
        testID={`batch-${letter}`}
        label={labels[letter]}
        accessibilityHint={letter === 'K' ? t`Asks first` : ''}
        size="small"
        color="primary"
        onPress={() => batch.handleBatch(letter)}
      >
        <ButtonText>{labels[letter]}</ButtonText>
      </Button>
    ),
  )
  return (
    <>
      {letters.every(letter => letter === 'X') && (
        <Text
          accessibilityLiveRegion="polite"
          numberOfLines={2}
          style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium, {maxWidth: 130}]}
        >
          {t`No next step in common`}
        </Text>
      )}
      {buttons}
    </>
  )
}

interface RowProps {
  order: CommerceOrder
  selection: Selection
  isBusy: boolean
}

function OrderRow({order, selection, isBusy}: RowProps) {
  const {listed} = useReading()
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const playHaptic = useHaptics()
  const factsOf = useOrderFacts()
  const buyerName = useBuyerName()(order)
  const {id, orderNumber = id} = order
  const status = sellerStatusOf(order)
  const isSelected = selection.ids.includes(id)
  const known = sellerLabelOf(order)
  const label = known ? t(known) : upperFirst(status)
  const toggle = () => {
    if (isBusy) return
    playHaptic('Light')
    selection.toggle(id)
  }
  return (
    <View style={[a.px_lg, a.py_xs]}>
      <OrderCard
        testID={`order-${id}`}
        order={order}
        buyerName={buyerName}
        status={{label, tone: toneForRole(orderRole(status))}}
        facts={factsOf(order)}
        accessibilityLabel={listed([t`Order #${orderNumber}`, buyerName, label])}
        accessibilityHint={t`Opens the order`}
        isSelected={isSelected}
        onPress={() => navigation.navigate('OrderDetail', {orderId: id})}
        onLongPress={toggle}
        leading={
          <ChooseBox label={t`Choose order #${orderNumber}`} isOn={isSelected} onPress={toggle} />
        }
      />
    </View>
  )
}

interface BoxProps {
  label: string
  isOn: boolean
  onPress: () => void
}

function ChooseBox({label, isOn, onPress}: BoxProps) {
  const {paddingStart} = useReading()
  return (
    <Pressable
      role="checkbox"
      aria-checked={isOn}
      accessibilityLabel={label}
      onPress={onPress}
      style={[a.justify_center, paddingStart(12), {width: 40}]}
    >
      <ChosenMark isChosen={isOn} />
    </Pressable>
  )
}
