/*
 * Shows the basket as a list of lines with a foot that carries the total and the way to checkout.
 * Lines reads the basket query and passes its items through useQuantities, which supplies the
 * items to show and the change function. List and foot both draw from that one result, so they
 * agree on the quantities. Going on to checkout waits for settled before it navigates.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {View} from 'react-native'
import {useSteadyOrder} from '@/base/steady-order'
import {useIsHere} from '@/base/useIsHere'
import {useIsOnItsWay, useOnce} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {Error as LoadError} from '@/components/List/Error'
import {List} from '@/components/List/List'
import {usePull} from '@/components/List/usePull'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {cleanError} from '@/lib/errors/texts'
import {basketTotals} from '@/lib/orders/basket'
import type {BasketItem} from '@/lib/trade/api/types'
import {useOwnedNoted} from '@/state/library/useOwnsFile'
import {useBasketQuery} from '@/state/orders/queries/basket'
import {useQuantities} from '@/state/orders/useQuantities'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useIsInSight} from '@/state/shell/in-sight'
import {CartRow} from './CartRow'
import {CartSkeleton} from './CartSkeleton'
import {EmptyCart} from './EmptyCart'

/**
 * One shared array, so that renders without data pass the same reference on and not a new empty
 * array each time.
 */
const NO_ITEMS: BasketItem[] = []

export function BasketScreen() {
  const {t} = useLingui()
  return (
    <Layout.Screen testID="basketScreen">
      <Layout.ViewHeader title={t`Basket`} />
      <Lines />
    </Layout.Screen>
  )
}

/**
 * Chooses what to show in a fixed order: without data it is the error or the skeleton, without
 * items the skeleton or the empty basket, and otherwise the list with its foot. A failed refetch
 * doesn't hide a basket that is already loaded.
 */
function Lines() {
  const {data, error, isFetching, refetch} = useBasketQuery()
  const pull = usePull(refetch)
  // This runs before the data check because hooks must be called on every render.
  const quantities = useQuantities(useOwnedNoted(data?.items ?? NO_ITEMS))
  const {items, change} = quantities
  const {steady} = useSteadyOrder()
  // The order brings what was in the basket when it went out.
  const isOrdered = useIsOnItsWay('basket')
  if (!data) {
    if (!error) return <CartSkeleton />
    return <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
  }
  // It was empty when it was last seen.
  if (!items.length) return isFetching ? <CartSkeleton /> : <EmptyCart />
  // While an order with the basket is on its way, each row is marked as leaving, which disables
  // its controls. The foot is mounted only when there is at least one item, so its check that all
  // are leaving isn't made on an empty list, where it would be true.
  return (
    <>
      <List
        // Some baskets begin with what was changed last: the second tap on a "+" would count up another thing.
        data={steady(
          'basket',
          items.map(item => ({...item, key: item.id, isLeaving: item.isLeaving || isOrdered})),
        )}
        keyExtractor={({id}) => id}
        renderItem={({item}) => (
          <CartRow item={item} onChange={quantity => void change(item.id, quantity)} />
        )}
        {...pull}
      />
      <Foot {...quantities} />
    </>
  )
}

/** What it comes to, and the way on. It stays in sight. */
function Foot({items, isChanging, settled}: ReturnType<typeof useQuantities>) {
  const {t} = useLingui()
  const navigation = useNavigation()
  const named = useNamed()
  const {row} = useReading()
  const {atoms} = useTheme()
  const bottom = useBottomBarOffset(12)
  const {sums, itemCount, hasProblem} = basketTotals(items)
  const pieces = t`${plural(itemCount, {one: '# piece', other: '# pieces'})}`
  // There can be several sums, each with its own currency. They are joined with a plus sign and
  // not added up, so 10 in one currency and 5 in another appear as two prices.
  const total = sums.map(({amount, currency}) => writePrice(amount, currency)).join(' + ')
  const {isBusy, once} = useOnce()
  // Gives a function, not a value, so that it can be asked after a wait.
  const isHere = useIsHere(useIsInSight())
  // Waits for settled and stays put if that gives false. isHere is asked after the wait and not
  // before, since people may have left the screen in the meantime and shouldn't be pulled into
  // checkout.
  const goOn = async () => {
    if ((await settled()) && isHere()) navigation.navigate('Checkout')
  }
  // The two texts are grouped into one accessible element, so pieces and total are read out
  // together. The button is off while a line has a problem or when all lines are leaving; the
  // loader appears when a press is waiting and changes are still under way.
  return (
    <View
      style={[
        a.gap_md,
        a.px_lg,
        a.pt_md,
        a.border_t,
        atoms.border_contrast_low,
        {paddingBottom: bottom},
      ]}
    >
      <View
        accessible
        accessibilityLabel={named(pieces, total)}
        style={[row, a.align_center, a.justify_between, a.gap_md]}
      >
        <Text style={[a.text_md, atoms.text_contrast_medium]}>{pieces}</Text>
        <Text testID="basketTotal" style={[a.flex_shrink, a.text_lg, a.font_semi_bold, a.tabular]}>
          {total}
        </Text>
      </View>
      {hasProblem && (
        <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
          {t`Change or remove the marked lines before you continue.`}
        </Text>
      )}
      <Button
        label={t`Check out`}
        color="primary"
        size="large"
        disabled={hasProblem || items.every(({isLeaving}) => isLeaving)}
        onPress={() => once(goOn)}
      >
        {isBusy && isChanging && <ButtonIcon icon={Loader} />}
        <ButtonText>{t`Check out`}</ButtonText>
      </Button>
    </View>
  )
}
