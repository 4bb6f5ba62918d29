import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {useRow} from '@/components/kit/row'
import type {PageProps} from '@/components/Pager/PagerItem'
import {useOpenProduct} from '@/components/shop/commerce-tiles/useOpenProduct'
import {atoms as a} from '@/components/theme'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {givenName} from '@/lib/trade/shop-name'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {
  useCollectionProductsQuery,
  useSellerCollectionsQuery,
} from '@/state/shop/queries/collections'
import {useSellerProductsQuery} from '@/state/shop/queries/products'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {rowsOf} from '@/state/trade/queries/pages'
import {useOtherWays} from './other-ways'
import {ProductCollectionsBar} from './ProductCollectionsBar'
import {CELL, ShopProductCard} from './ShopProductCard'
import {StoreList} from './StoreList'
import {TilesSkeleton} from './StoreSkeleton'

type Pair = [CommerceProduct, CommerceProduct?]

const inPairs = (products: readonly CommerceProduct[]): Pair[] =>
  products.flatMap((product, at) => (at % 2 ? [] : [[product, products[at + 1]]]))

/** What a store sells, all of it or one collection. */
export function ProductsTab({page, sellerDid}: {page: PageProps; sellerDid: string}) {
  const {t} = useLingui()
  const row = useRow()
  const navigation = useNavigationDeduped()
  const openProduct = useOpenProduct('store')
  const [collectionId, setCollectionId] = useState<string>()
  const {data: collections = []} = useSellerCollectionsQuery(sellerDid)
  // Whoever owns the store finds here what is not on sale yet, or no longer.
  const isOwn = useSession().currentAccount?.did === sellerDid
  const all = useSellerProductsQuery(sellerDid, isOwn ? undefined : 'active')
  const collection = useCollectionProductsQuery(collectionId ?? '')
  const sold = rowsOf(all.data, ({products}) => products)
  const products = collectionId ? (collection.data ?? []) : sold
  const sellsNothing = all.isSuccess && !all.hasNextPage && !sold.length
  const {ways, isLoading} = useOtherWays(sellerDid, isOwn)
  // The first one stands in the place of the things, where there are none.
  const beside = sellsNothing ? ways.slice(1) : ways
  const {data: store} = useStoreProfileQuery(sellerDid)
  /** Until the first shop's name is there, nobody knows which is another one. */
  const otherShop = ({sellerName}: CommerceProduct) => {
    const shop = givenName(sellerName)
    return store && shop !== givenName(store.storeName) ? shop : undefined
  }
  const cardOf = (product: CommerceProduct) => (
    <ShopProductCard product={product} shop={otherShop(product)} onPress={open} />
  )
  const open = (product: CommerceProduct) => {
    const {id: productId, status} = product
    if (status === 'draft') navigation.push('EditProduct', {productId})
    else openProduct(productId, product)
  }
  return (
    <StoreList
      page={page}
      items={inPairs(products)}
      keyOf={([first]) => first.id}
      head={
        <>
          {beside.length > 0 && (
            <View style={[row, a.flex_wrap, a.px_lg, a.pb_lg, a.gap_sm]}>
              {beside.map(({action: {label, onPress}}) => (
                <Button key={label} label={label} color="secondary" size="small" onPress={onPress}>
                  <ButtonText>{label}</ButtonText>
                </Button>
              ))}
            </View>
          )}
          {collections.length > 0 && (
            <View style={a.pb_lg}>
              <ProductCollectionsBar
                collections={collections}
                chosen={collectionId}
                onPress={({id}) => setCollectionId(now => (now === id ? undefined : id))}
              />
            </View>
          )}
        </>
      }
      render={([one, other]) => (
        <View style={[row, a.px_lg, a.pb_xl, a.gap_md]}>
          {cardOf(one)}
          {other ? cardOf(other) : <View style={CELL} />}
        </View>
      )}
      loading={<TilesSkeleton />}
      empty={
        (sellsNothing && ways[0]) || {icon: Bag, sentence: t`Nothing is on sale here right now.`}
      }
      source={
        collectionId
          ? collection
          : {...all, isPending: all.isPending || (sellsNothing && isLoading)}
      }
    />
  )
}
