import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {AddRow} from '@/components/controls/AddRow'
import {useDialogControl} from '@/components/Dialog'
import {Archive_Stroke2_Corner0_Rounded as Archive} from '@/components/icons/Archive'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {MirvakAdd} from '@/components/icons/MirvakAdd'
import {MirvakGrid} from '@/components/icons/MirvakGrid'
import {MirvakList} from '@/components/icons/MirvakList'
import {SquareBehindSquare4_Stroke2_Corner0_Rounded as Squares} from '@/components/icons/SquareBehindSquare4'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import type {ListRef} from '@/components/List/List'
import {LoadError} from '@/components/List/LoadError'
import {PagedList} from '@/components/List/PagedList'
import {Empty} from '@/components/notes/Empty'
import {MirvakBox} from '@/components/shop/seller-list/MirvakBox'
import {Narrowing} from '@/components/shop/seller-list/Narrowing'
import {SelectionBar} from '@/components/shop/seller-list/SelectionBar'
import {ShopProfileDoor} from '@/components/shop/seller-list/ShopProfileDoor'
import {type Selection, useSelection} from '@/components/shop/seller-list/selection'
import {inLines, type Line, ListingLine} from '@/components/shop/seller-list/tiles'
import {useFoundProducts} from '@/components/shop/seller-list/useFoundProducts'
import {FilterChips} from '@/components/studio/StudioScreen/FilterChips'
import {HeadButton, StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen, useIsHosted} from '@/components/studio/StudioScreen/StudioScreen'
import {useListSearch} from '@/components/studio/StudioScreen/useListSearch'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a} from '@/components/theme'
import {IS_MIRVAK_V1} from '@/env/scope'
import {isCounted} from '@/lib/shop/stock'
import type {CommerceProduct, ProductStatus} from '@/lib/trade/api/types'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {useWhileInFront} from '@/state/shell/navigation/in-front'
import {type ProductChanges, useProductChanges} from '@/state/shop/useProductChanges'
import {useRoomsBarEnabled} from '@/state/studio/rooms/chrome'
import {useScopedProjectId} from '@/state/studio/rooms/scope'
import {useActiveStudioStore} from '@/state/studio/rooms/stores'
import {useTabIsFocused} from '@/state/studio/rooms/tab-focus'
import {AddSheet} from './AddSheet'
import {Doors} from './Doors'
import {ProductItem} from './ProductItem'

type Filter = 'all' | ProductStatus
const FILTERS: Filter[] = ['all', 'active', 'draft', 'sold_out', 'archived']

/** Everything that the store sells, and what its seller can do with it. */
export function ProductsManagerScreen() {
  const {t} = useLingui()
  const isHosted = useIsHosted()
  const {storeDid, isOwn} = useActiveStudioStore()
  const [filter, setFilter] = useState<Filter>('all')
  const [isGrid, setGrid] = useState(false)
  const [isAdding, setAdding] = useState(false)
  const adding = useDialogControl()
  const search = useListSearch(t`Search products`)
  // What has run out stays active as a rule: it is found among all.
  const isForGone = filter === 'sold_out'
  const status = filter === 'all' || isForGone ? undefined : filter
  const {products, found, query} = useFoundProducts({
    sellerDid: storeDid,
    status,
    projectId: useScopedProjectId(),
    words: search.query,
    textOf,
    isWanted: isForGone ? isSoldOut : undefined,
  })
  const selection = useSelection(found.map(({id}) => id))
  const changes = useProductChanges(selection)
  const list = useRef<ListRef<Line<CommerceProduct>>>(null)
  useWhileInFront(
    () => listenSoftReset(() => list.current?.scrollToOffset({offset: 0, animated: true})),
    useTabIsFocused(),
  )

  const add = () => {
    setAdding(true)
    adding.open()
  }
  const showAll = () => {
    setFilter('all')
    search.close()
  }
  // An empty shop has its own way to the first product. Most are not empty, and what they have keeps its place.
  const hasAny = products.length > 0 || filter !== 'all' || query.isPending

  return (
    <StudioScreen testID="productsManager">
      {selection.isOn ? (
        <>
          <Selecting selection={selection} changes={changes} />
          <Narrowing search={search}>
            <Filters chosen={filter} onChoose={setFilter} />
          </Narrowing>
        </>
      ) : (
        <StudioHead
          title={t`Products`}
          search={search.field}
          pills={hasAny && <Filters chosen={filter} onChoose={setFilter} />}
          buttons={
            !isAdding && (
              <>
                {IS_MIRVAK_V1 && !isHosted && <ShopProfileDoor />}
                {hasAny && (
                  <ViewButtons
                    isGrid={isGrid}
                    onGrid={() => setGrid(!isGrid)}
                    onSelect={isOwn ? selection.begin : undefined}
                    search={search.button}
                  />
                )}
                {isOwn && !isHosted && (
                  <HeadButton
                    testID="addToShop"
                    icon={MirvakAdd}
                    label={t`Add something to sell`}
                    onPress={add}
                  />
                )}
              </>
            )
          }
        />
      )}
      <PagedList
        ref={list}
        items={inLines(found, isGrid ? 2 : 1)}
        keyOf={([{id}]) => `${isGrid} ${id}`}
        renderItem={({item: line}) => (
          <ListingLine isGrid={isGrid}>
            {line.map(product => (
              <ProductItem
                key={product.id}
                product={product}
                changes={isOwn ? changes : undefined}
                isTile={isGrid}
                isSelected={selection.isOn ? selection.ids.includes(product.id) : undefined}
                onToggle={() => {
                  if (!changes.isBusy) selection.toggle(product.id)
                }}
              />
            ))}
          </ListingLine>
        )}
        query={query}
        list={{extraData: selection.isOn && selection.ids, keyboardShouldPersistTaps: 'handled'}}
        top={
          <View>
            {isOwn && !selection.isOn && !search.isOpen && <Doors />}
            {isOwn && isHosted && hasAny && !selection.isOn && !search.isOpen && (
              <AddRow testID="addToShop" label={t`Add something to sell`} onPress={add} />
            )}
          </View>
        }
        loading={
          <View style={a.px_lg}>
            <Loading rows={6} leading="thumb" subtitle />
          </View>
        }
        failed={
          <LoadError
            variant="page"
            sentence={t`The products could not be loaded.`}
            onRetry={() => void query.refetch()}
          />
        }
        empty={
          hasAny || search.query ? (
            <Empty
              icon={Glass}
              sentence={t`No product matches.`}
              action={{label: t`Show all`, onPress: showAll}}
              page
            />
          ) : (
            <Empty
              icon={MirvakBox}
              sentence={
                isOwn
                  ? t`What do you make, or no longer need? A photo and a price are enough.`
                  : t`This shop sells no products yet.`
              }
              action={
                isOwn ? {label: t`Add something to sell`, onPress: add, primary: true} : undefined
              }
              page
            />
          )
        }
      />
      {isOwn && <AddSheet control={adding} onClose={() => setAdding(false)} />}
    </StudioScreen>
  )
}

const isSoldOut = ({status, stock}: CommerceProduct) =>
  status === 'sold_out' || (status === 'active' && isCounted(stock) && stock <= 0)

const textOf = ({title, description = ''}: CommerceProduct) => `${title} ${description}`

interface FiltersProps {
  chosen: Filter
  onChoose: (filter: Filter) => void
}

function Filters(props: FiltersProps) {
  const {t} = useLingui()
  const names = {
    all: t({message: 'All', context: 'All products'}),
    active: t({message: 'Active', context: 'All products'}),
    draft: t`Drafts`,
    sold_out: t({message: 'Sold out', context: 'All products'}),
    archived: t({message: 'Archived', context: 'All products'}),
  }
  return (
    <FilterChips
      label={t`Which products`}
      items={FILTERS.map(key => ({key, label: names[key]}))}
      {...props}
    />
  )
}

interface ViewProps {
  isGrid: boolean
  onGrid: () => void
  onSelect?: () => void
  search: React.ReactNode
}

/** How the list is looked at. The rooms bar leaves no room for more than the search. */
function ViewButtons({isGrid, onGrid, onSelect, search}: ViewProps) {
  const {t} = useLingui()
  const hasRoomsBar = useRoomsBarEnabled()
  return (
    <>
      {!hasRoomsBar && onSelect && (
        <HeadButton
          testID="selectProducts"
          icon={Squares}
          label={t`Choose several`}
          hint={t`Changes them together`}
          onPress={onSelect}
        />
      )}
      {search}
      {!hasRoomsBar && (
        <HeadButton
          icon={isGrid ? MirvakList : MirvakGrid}
          label={isGrid ? t`Show as a list` : t`Show as tiles`}
          onPress={onGrid}
        />
      )}
    </>
  )
}

function Selecting({selection, changes}: {selection: Selection; changes: ProductChanges}) {
  const {t} = useLingui()
  const {ids} = selection
  return (
    <SelectionBar selection={selection} isBusy={changes.isBusy}>
      <Button
        testID="activateProducts"
        label={t`Publish`}
        size="small"
        color="primary"
        onPress={() => changes.activate(ids)}
      >
        <ButtonText>{t`Publish`}</ButtonText>
      </Button>
      <HeadButton
        testID="archiveProducts"
        icon={Archive}
        label={t`Archive`}
        onPress={() => changes.archive(ids)}
      />
      <HeadButton
        testID="deleteProducts"
        icon={Trash}
        label={t`Delete`}
        onPress={() => changes.remove(ids)}
      />
    </SelectionBar>
  )
}
