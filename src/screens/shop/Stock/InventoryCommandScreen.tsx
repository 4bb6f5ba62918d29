/*
 * Shows the seller's products with their stock as a paged list that can be searched, under a block
 * of figures. Two separate queries feed it: `useFoundProducts` brings the rows and the dashboard
 * query the figures. The words from `useListSearch` go into the first one only, and opening the
 * search hides the figures. A tap on a row leads to the levels of that product.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {PinLocation_Stroke2_Corner0_Rounded as Place} from '@/components/icons/PinLocation'
import {LoadError} from '@/components/List/LoadError'
import {PagedList} from '@/components/List/PagedList'
import {Empty} from '@/components/notes/Empty'
import {MirvakBox} from '@/components/shop/seller-list/MirvakBox'
import {useFoundProducts} from '@/components/shop/seller-list/useFoundProducts'
import {StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {useListSearch} from '@/components/studio/StudioScreen/useListSearch'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Stat} from '@/components/studio-kit/Stat'
import {StatGroup} from '@/components/studio-kit/StatGroup'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a} from '@/components/theme'
import {money} from '@/components/trade/money'
import type {InventoryDashboard} from '@/lib/shop/api/inventory'
import {useStoreCurrency} from '@/state/money/queries/seller'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useInventoryDashboardQuery} from '@/state/shop/queries/inventory'
import {openSellComposer} from '@/state/shop/seller/open-sell-composer'
import {StockRow} from './StockRow'

/** How many there are of everything that the seller sells. */
export function InventoryCommandScreen() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {currentAccount} = useSession()
  // The head takes its field and button from this object, the product query its words, and the
  // empty note both `query` and `close`. With words typed, an empty list means no match and offers
  // to show everything again; without them it invites to sell something.
  const search = useListSearch(t`Search the stock`)
  const dashboard = useInventoryDashboardQuery()
  // `found` fills the list, while `products` decides whether the search button and the figures
  // have a reason to be there. The account may be missing, and `sellerDid` is then undefined.
  const {products, found, query} = useFoundProducts({
    sellerDid: currentAccount?.did,
    words: search.query,
  })
  // Replaces the product query's own `refetch` in what the list receives. With that one alone a
  // reload would renew the rows and leave the figures above them old. The promise resolves once
  // both have answered.
  const refetch = () => Promise.all([query.refetch(), dashboard.refetch()])

  // The top goes away during a search and when the products have turned out to be none. While they
  // are pending it stays, with a loader in place of the figures if those are pending too. If the
  // dashboard brings no data, the row that leads to the places is still shown, so the places can
  // be reached without the figures.
  return (
    <StudioScreen testID="inventoryCommand">
      <StudioHead
        title={t`Stock`}
        search={search.field}
        buttons={products.length > 0 && search.button}
      />
      <PagedList
        items={found}
        keyOf={({id}) => id}
        renderItem={({item}) => (
          <View style={[a.px_lg, a.pb_sm]}>
            <StockRow
              product={item}
              onPress={() => navigation.navigate('InventoryLevels', {productId: item.id})}
            />
          </View>
        )}
        query={{...query, refetch}}
        list={{keyboardShouldPersistTaps: 'handled'}}
        top={
          search.isOpen || (!products.length && !query.isPending) ? undefined : (
            <View style={[a.px_lg, a.pt_sm, a.pb_lg]}>
              <Surface>
                {dashboard.isPending ? (
                  <Loading stats={3} />
                ) : (
                  dashboard.data && <Figures dashboard={dashboard.data} />
                )}
                <Row
                  testID="toLocations"
                  icon={Place}
                  title={t`Where your stock is`}
                  chevron
                  onPress={() => navigation.navigate('InventoryLocations')}
                />
              </Surface>
            </View>
          )
        }
        loading={
          <View style={a.px_lg}>
            <Loading rows={6} leading="thumb" subtitle />
          </View>
        }
        failed={
          <LoadError
            variant="page"
            sentence={t`The stock could not be loaded.`}
            onRetry={() => void refetch()}
          />
        }
        empty={
          search.query ? (
            <Empty
              icon={Glass}
              sentence={t`No product matches.`}
              action={{label: t`Show all`, onPress: search.close}}
              page
            />
          ) : (
            <Empty
              icon={MirvakBox}
              sentence={t`Once you sell something, you will see here how many are left.`}
              action={{
                label: t`Sell something`,
                onPress: () => openSellComposer('product'),
                primary: true,
              }}
              page
            />
          )
        }
      />
    </StudioScreen>
  )
}

function Figures({dashboard}: {dashboard: InventoryDashboard}) {
  const {t} = useLingui()
  const {currency: own} = useStoreCurrency()
  // Only a missing `stockValue` becomes an empty list here; that lets the destructuring below go
  // on without a special case.
  const {products, lowStock, outOfStock, stockValue = []} = dashboard
  // Sums in different currencies can't be added up, so the first is shown large and the rest stand
  // below it, joined by dots: of three sums, the second and third become the `sub` line. An entry
  // with an empty currency is written in the store's own. With no entries `value` is undefined,
  // and a zero in the store's currency takes its place.
  const [value, ...others] = stockValue.map(({amount, currency}) => money(amount, currency || own))
  return (
    <StatGroup>
      <Stat label={t`Products`} count={products} />
      <Stat label={t`Worth`} value={value ?? money(0, own)} sub={others.join(' · ')} />
      <Stat label={t`Running low`} count={lowStock} />
      <Stat label={t`Out of stock`} count={outOfStock} />
    </StatGroup>
  )
}
