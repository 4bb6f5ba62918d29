import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {Pressable, StyleSheet, View} from 'react-native'
import {PageHeadSpace} from '@/components/hub/PageHead'
import {useIslandPress} from '@/components/island/press'
import {IslandList} from '@/components/island/WholeList'
import {useReading} from '@/components/kit/reading'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {FoodItem, FoodSection, FoodStore} from '@/lib/food/api/records'
import {canBeHad} from '@/lib/food/basket'
import {menuRows} from '@/lib/food/menu-rows'
import {PickTitle} from '../hub/picks'
import {Note, Working} from '../hub/pieces'
import {HeldChip} from './kit'
import {useMoney} from './money'
import {PlaceCard} from './PlaceCard'

interface Props {
  store: FoodStore
  sections: readonly FoodSection[]
  loading: boolean
  failed: boolean
  /** There is no menu at all. */
  empty: boolean
  search: string
  onRetry: () => void
  onClearSearch: () => void
  onPick: (dish: FoodItem) => void
  /** Kept free at the foot. */
  footSpace: number
}

/** What a kitchen cooks. Only the dishes in sight are drawn. */
export function MenuView(props: Props) {
  const {sections, loading, failed, empty, search, onPick, footSpace} = props
  const rows = loading || failed || empty ? [] : menuRows(sections, search)
  return (
    <IslandList
      testID="hubEatMenu"
      recycles
      data={rows}
      keyExtractor={({key}) => key}
      getItemType={row => ('dish' in row ? 'dish' : 'title')}
      contentContainerStyle={{paddingHorizontal: 16, paddingBottom: footSpace}}
      ListHeaderComponent={<Head {...props} isBare={!rows.length} />}
      renderItem={({item: row}) =>
        'dish' in row ? (
          <DishRow dish={row.dish} hasLine={row.hasLine} onPick={onPick} />
        ) : (
          <PickTitle label={row.title} />
        )
      }
    />
  )
}

function Head({isBare, ...props}: Props & {isBare: boolean}) {
  const {store, loading, failed, empty, search, onRetry, onClearSearch} = props
  const {t} = useLingui()
  const {name} = store
  const again = {label: t`Try again`, hint: t`Asks for the menu again`, onPress: onRetry}
  return (
    <>
      <PageHeadSpace />
      <PlaceCard store={store} />
      {!!search && (
        <HeldChip
          testID="hubEatMenuSearchChip"
          label={search}
          hint={t`Shows the whole menu again`}
          onDrop={onClearSearch}
        />
      )}
      {loading ? (
        <Working line={t`The menu is on its way…`} />
      ) : failed ? (
        <Note title={t`The menu could not be loaded.`} action={again} />
      ) : empty ? (
        <Note title={t`${name} has no menu yet.`} />
      ) : (
        isBare && <Note title={t`No dish matches.`} />
      )}
    </>
  )
}

interface DishProps {
  dish: FoodItem
  hasLine: boolean
  onPick: (dish: FoodItem) => void
}

function DishRow({dish, hasLine, onPick}: DishProps) {
  const {t} = useLingui()
  const {ink, muted, line} = useSheetTones()
  const {listed, row} = useReading()
  const money = useMoney()
  const press = useIslandPress()
  const {title, description, price, currency, image} = dish
  const available = canBeHad(dish)
  const cost = available ? money(price, currency) : t`Sold out`
  return (
    <Pressable
      testID="hubEatDish"
      accessibilityRole="button"
      accessibilityLabel={listed([title, cost, description])}
      accessibilityHint={t`Opens the dish`}
      disabled={!available}
      {...press(() => onPick(dish))}
      style={({pressed}) => [
        styles.dish,
        row,
        hasLine && {borderTopColor: line, ...styles.line},
        !available && {opacity: 0.5},
        pressed && {opacity: 0.6},
      ]}
    >
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text emoji numberOfLines={2} style={[a.text_md, a.font_semi_bold, {color: ink}]}>
          {title}
        </Text>
        {!!description && (
          <Text emoji numberOfLines={2} style={[a.text_sm, a.leading_snug, {color: muted}]}>
            {description}
          </Text>
        )}
        <Text style={[a.text_md, a.tabular, a.pt_2xs, {color: ink}]}>{cost}</Text>
      </View>
      {!!image && (
        <Image
          accessibilityIgnoresInvertColors
          source={image}
          recyclingKey={dish.id}
          contentFit="cover"
          cachePolicy="memory-disk"
          style={[styles.picture, {backgroundColor: line}]}
        />
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  dish: {minHeight: 76, alignItems: 'center', gap: 12, paddingVertical: 12},
  line: {borderTopWidth: StyleSheet.hairlineWidth},
  picture: {width: 76, height: 76, borderRadius: 14},
})
