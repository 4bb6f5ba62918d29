/*
 * Shows where the stock of one product lies, or of one variant if the route names it, and lets the
 * seller adjust, set or move it. The levels query decides the body: totals and cards, an empty
 * note, an error or a loader. An action on a card goes through `act`, which records the level and
 * the action and opens the sheet, where `StockDialog` picks the dialog. The list of places is used
 * throughout: for names, for whether moving is possible and for where counting starts.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {RefreshControl, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {EditSheet} from '@/components/edit-sheet/EditSheet'
import {useRow} from '@/components/kit/row'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {Empty} from '@/components/notes/Empty'
import {MirvakBox} from '@/components/shop/seller-list/MirvakBox'
import {ProductThumb} from '@/components/shop/seller-list/ProductThumb'
import {StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {StockLevel} from '@/lib/shop/api/inventory'
import {coverOf} from '@/lib/shop/listings/cover'
import {isCounted, totalsOf} from '@/lib/shop/stock'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {useInventoryLevelsQuery, useInventoryLocationsQuery} from '@/state/shop/queries/inventory'
import {useProductQuery, useProductVariantsQuery} from '@/state/shop/queries/products'
import {AdjustStockDialog, SetStockDialog, TransferDialog} from './dialogs'
import {LastChanges} from './LastChanges'
import {type Doing, LevelCard} from './LevelCard'
import {SummaryBox} from './SummaryBox'

/** Where the pieces of one product lie. */
export function InventoryLevelsScreen({route}: ScreenProps<'InventoryLevels'>) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {productId, variantId} = route.params
  const navigation = useNavigationDeduped()
  const {data: product, refetch: refetchProduct} = useProductQuery(productId)
  const levels = useInventoryLevelsQuery(productId, variantId)
  const locations = useInventoryLocationsQuery()
  const placeOf = usePlaces(productId, levels.data)
  // Levels, places and product come from separate queries, so a pull has to ask for each of them.
  // The promise waits for all three.
  const pull = usePull(() => Promise.all([levels.refetch(), locations.refetch(), refetchProduct()]))
  const bottom = useBottomBarOffset(24)
  const control = Dialog.useDialogControl()
  // Undefined until the first action, which keeps the sheet empty. Closing the sheet doesn't clear
  // it; the next action overwrites it.
  const [open, setOpen] = useState<{level: StockLevel; doing: Doing}>()
  // Takes its arguments in two steps, so that a card gets a function that already knows its level:
  // `act(level)('set')` records both and opens the sheet. Opening it without recording would bring
  // back the dialog of the last action.
  const act = (level: StockLevel) => (doing: Doing) => {
    setOpen({level, doing})
    control.open()
  }
  // Undefined both while the places load and when there are none. The empty note tells the two
  // apart by `locations.data`, so it doesn't offer to add a place before the answer is in.
  const [first] = locations.data ?? []
  const {data: variants} = useProductVariantsQuery(variantId ? productId : '')
  // The number for the empty note, where no level exists to tell it. With a `variantId` it is that
  // variant's stock, otherwise the product's. Until the record is loaded, or if the variant isn't
  // found, the empty object leaves `stock` undefined instead of making the destructuring throw.
  const {stock} = (variantId ? variants?.find(({id}) => id === variantId) : product) ?? {}

  // Data is looked at before the error, so levels already loaded stay on screen when a later
  // reload fails. The key of a card joins place and variant, because one place can hold several
  // variants of the product. Moving needs somewhere to go and is offered from two places up.
  return (
    <StudioScreen testID="inventoryLevels">
      <StudioHead title={t`Stock`} />
      <Layout.Content
        contentContainerStyle={[a.px_lg, a.pt_sm, a.gap_xl, {paddingBottom: bottom}]}
        refreshControl={
          <RefreshControl {...pull} tintColor={atoms.text.color} colors={[atoms.text.color]} />
        }
      >
        {product && <About title={product.title} picture={coverOf(product)} />}
        {levels.data?.length ? (
          <>
            <Totals levels={levels.data} />
            {levels.data.map(level => (
              <LevelCard
                key={`${level.locationId} ${level.variantId}`}
                level={level}
                place={placeOf(level)}
                canMove={(locations.data?.length ?? 0) > 1}
                onDo={act(level)}
              />
            ))}
            <LastChanges productId={productId} />
          </>
        ) : levels.data ? (
          <Empty
            icon={MirvakBox}
            sentence={
              isCounted(stock)
                ? t`${i18n.number(stock)} in stock, at no place yet.`
                : t`Nobody counts how many there are, so it is always on sale.`
            }
            action={
              first
                ? {
                    label: t`Start counting`,
                    // There is no level to act on yet, so one is made up from the first place and
                    // the route's variant, which may be undefined. The action is 'set', since
                    // there is no count to adjust or move.
                    onPress: () => act({locationId: first.id, variantId})('set'),
                    primary: true,
                  }
                : locations.data && {
                    label: t`Add a place`,
                    // Reached only when the places are loaded and there are none. The extra button
                    // under the note opens the editor of the whole product, and is therefore left
                    // out when the route names a variant.
                    onPress: () => navigation.navigate('InventoryLocations'),
                    primary: true,
                  }
            }
          >
            {locations.data && !first && !variantId && (
              <Button
                label={t`Change the number`}
                size="small"
                color="secondary"
                onPress={() => navigation.navigate('EditProduct', {productId})}
              >
                <ButtonText>{t`Change the number`}</ButtonText>
              </Button>
            )}
          </Empty>
        ) : levels.isError ? (
          <LoadError
            variant="page"
            sentence={t`The stock could not be loaded.`}
            onRetry={() => void levels.refetch()}
          />
        ) : (
          <Surface>
            <Loading stats={3} />
            <Loading rows={2} subtitle />
          </Surface>
        )}
      </Layout.Content>
      <EditSheet fits control={control}>
        {open && (
          <StockDialog
            {...open}
            productId={productId}
            place={placeOf(open.level)}
            others={locations.data?.filter(({id}) => id !== open.level.locationId) ?? []}
            onClose={control.close}
          />
        )}
      </EditSheet>
    </StudioScreen>
  )
}

/**
 * Moving is the one action that also needs the other places, so the props of its dialog, with
 * `doing` added, cover all three.
 */
type DialogProps = Parameters<typeof TransferDialog>[0] & {doing: Doing}

/**
 * `others` is taken out of `rest`, so the first two dialogs don't receive it. Whatever is neither
 * 'adjust' nor 'set' ends in the transfer dialog, so a new kind of `Doing` needs its own branch
 * above that.
 */
function StockDialog({doing, others, ...rest}: DialogProps) {
  if (doing === 'adjust') return <AdjustStockDialog {...rest} />
  if (doing === 'set') return <SetStockDialog {...rest} />
  return <TransferDialog {...rest} others={others} />
}

/** Names the place of a level, and the variant where several are shown. */
function usePlaces(productId: string, levels: readonly StockLevel[] = []) {
  const {t} = useLingui()
  const {data: locations} = useInventoryLocationsQuery()
  // Counts different variants and not levels: one variant in two places gives a size of 1, and the
  // place alone is name enough. Only from two variants on are their names looked up.
  const hasSeveral = new Set(levels.map(({variantId}) => variantId)).size > 1
  const {data: variants} = useProductVariantsQuery(hasSeveral ? productId : '')
  return ({locationId, variantId}: StockLevel) => {
    // Until the places are loaded, or if the id isn't among them, a general word stands in for the
    // name.
    const place = locations?.find(({id}) => id === locationId)?.name ?? t`Stock`
    const variant = hasSeveral && variants?.find(({id}) => id === variantId)
    // A variant without a label is called by its options, so 'Red' and 'L' become 'Red · L'. In a
    // place named Cellar the card then reads 'Cellar · Red · L'. If the variant isn't found, only
    // the place is left.
    const name =
      variant && (variant.label || variant.optionValues.map(({value}) => value).join(' · '))
    return name ? `${place} · ${name}` : place
  }
}

function About({title, picture}: {title: string; picture?: string}) {
  return (
    <View style={[useRow(), a.align_center, a.gap_md]}>
      <ProductThumb uri={picture} size={56} />
      <Text emoji numberOfLines={2} style={[a.flex_1, a.text_lg, a.font_semi_bold]}>
        {title}
      </Text>
    </View>
  )
}

function Totals({levels}: {levels: readonly StockLevel[]}) {
  const {t} = useLingui()
  // Added up from the same levels that the cards below show, so boxes and cards can't tell
  // different numbers.
  const {onHand, committed, available} = totalsOf(levels)
  // The context gives this 'Free' a catalogue entry of its own, so it can be translated
  // differently from a 'Free' that speaks of a price.
  return (
    <View style={[useRow(), a.gap_sm]}>
      <SummaryBox label={t`On hand`} value={onHand} role="info" />
      <SummaryBox label={t`Promised`} value={committed} role="warning" />
      <SummaryBox
        label={t({message: 'Free', context: 'Stock that nobody has ordered'})}
        value={available}
        role="success"
      />
    </View>
  )
}
