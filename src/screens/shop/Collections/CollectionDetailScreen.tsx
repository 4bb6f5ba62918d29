/*
 * Shows the products of one collection as a grid and lets the seller open, remove or add them. The
 * name comes from the seller's list of collections and the products from a query of their own, so
 * either may arrive first. Removals from the grid and changes in the sheet go through the same
 * useMembers, whose pending moves are laid over the loaded products. Loaded products are shown
 * even if a later refresh fails; the error view is for having none.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {Shapes_Stroke2_Corner0_Rounded as Shapes} from '@/components/icons/Shapes'
import {List} from '@/components/List/List'
import {usePull} from '@/components/List/usePull'
import {MirvakSheet} from '@/components/MirvakSheet'
import {Empty} from '@/components/notes/Empty'
import {ProductGridSkeleton} from '@/components/shop/commerce-placeholders/Skeletons'
import {inLines, TileLine} from '@/components/shop/seller-list/tiles'
import {HeadButton, StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {NotShown} from '@/components/trade/NotShown'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {useSession} from '@/state/session'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {
  useCollectionProductsQuery,
  useSellerCollectionsQuery,
} from '@/state/shop/queries/collections'
import {useMembers} from '@/state/shop/seller/useMembers'
import {AddProducts} from './AddProducts'
import {CollectionProductCard} from './CollectionProductCard'

/**
 * Wraps a product in the form that inLines arranges into rows. The key is the product id, and it
 * serves for the tile, for opening the editor and for removal. A whole line is keyed by its first
 * tile.
 */
const itemOf = (product: CommerceProduct) => ({type: 'product' as const, key: product.id, product})
/**
 * Kept outside the component so that the fallback is the same array on each render.
 */
const NONE: CommerceProduct[] = []

/** What stands on one shelf of the own shop. */
export function CollectionDetailScreen({route}: ScreenProps<'CollectionDetail'>) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {collectionId} = route.params
  const {currentAccount} = useSession()
  const collections = useSellerCollectionsQuery(currentAccount?.did ?? '')
  // Undefined while the list loads, or when the id is not in it; the heading then says
  // "Collection" and the products are shown regardless.
  const collection = collections.data?.find(({id}) => id === collectionId)
  const {data, error, refetch} = useCollectionProductsQuery(collectionId)
  // Called once here and shared with the sheet. A second call inside the sheet could leave the two
  // with separate ideas of what is being moved.
  const {moving, move} = useMembers(collectionId)
  const pull = usePull(refetch)
  const bottom = useBottomBarOffset(24)
  const [isAdding, setAdding] = useState(false)
  // The sheet gets these unfiltered and lays moving over them itself, while the grid drops those
  // whose move is false. A product being added, with moving at true, is therefore ticked in the
  // sheet at once but joins the grid only when the query's data contains it.
  const products = data ?? NONE
  // One that was taken out is gone at once, and back when that fails.
  const items = products.filter(({id}) => moving.get(id) !== false).map(itemOf)
  // Used by the head button and by the empty state. The head button is hidden while the grid has
  // no items, so an empty collection offers the action in one place only.
  const add = () => setAdding(true)
  const label = t`Add products`
  return (
    <StudioScreen testID="collectionDetail">
      <StudioHead
        title={collection?.name ?? t`Collection`}
        buttons={
          items.length > 0 && (
            <HeadButton testID="addProducts" icon={Plus} label={label} onPress={add} />
          )
        }
      />
      {data ? (
        <List
          data={inLines(items)}
          keyExtractor={([{key}]) => key}
          renderItem={({item: line}) => (
            <TileLine>
              {line.map(({key, product}) => (
                <CollectionProductCard
                  key={key}
                  product={product}
                  onOpen={() => navigation.navigate('EditProduct', {productId: key})}
                  onRemove={() => move(key, false)}
                />
              ))}
            </TileLine>
          )}
          contentContainerStyle={{paddingBottom: bottom}}
          {...pull}
          ListEmptyComponent={
            <Empty
              icon={Shapes}
              sentence={t`Nothing is in it yet.`}
              action={{label, onPress: add, primary: true}}
              page
            />
          }
        />
      ) : error ? (
        <NotShown
          error={error}
          gone={{icon: Shapes, title: t`This collection is no longer there`}}
          sentence={t`The collection could not be loaded.`}
          onRetry={refetch}
        />
      ) : (
        <ProductGridSkeleton />
      )}
      <MirvakSheet
        open={isAdding}
        onClose={() => setAdding(false)}
        label={label}
        testID="addProductsSheet"
      >
        <AddProducts members={products.map(({id}) => id)} moving={moving} move={move} />
      </MirvakSheet>
    </StudioScreen>
  )
}
