/*
 * Shows a kitchen's menu as one list and opens a sheet for what is pressed. The chosen menu is
 * flattened into headings, dishes and add rows; above them stand the way to the kitchen's settings
 * and the dishes without a section. Pressing a dish, an add row, the pencil or the kitchen's row
 * only sets the page that the sheet is given, and closing the sheet clears it. A kitchen without
 * lines to show is offered a first menu, after which the sheet opens at the choice of its place.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useIsHere} from '@/base/useIsHere'
import {useOnce} from '@/base/useOnce'
import {AddRow} from '@/components/controls/AddRow'
import {Pencil_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/Pencil'
import {Pizza_Stroke2_Corner0_Rounded as Pizza} from '@/components/icons/Pizza'
import {SectionTitle} from '@/components/kit/SectionTitle'
import {LoadError} from '@/components/List/LoadError'
import {PagedList} from '@/components/List/PagedList'
import {Empty} from '@/components/notes/Empty'
import {FilterChips} from '@/components/studio/StudioScreen/FilterChips'
import {HeadButton, StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import type {FoodItem, FoodMenu, FoodSection} from '@/lib/food/api/records'
import {inOrder} from '@/lib/food/menu-order'
import {useFoodMenuTreeQuery, useSeedFoodMenuMutation} from '@/state/food/queries/menu'
import {useFoodSettingsQuery} from '@/state/food/queries/settings'
import {useIsInSight} from '@/state/shell/in-sight'
import {DishRow, LooseDishes} from './DishRow'
import {MenuSheet, type Page} from './MenuSheet'

/**
 * The kind tells the lines apart, so TypeScript knows which fields each has. A dish and an add row
 * carry their section along, because the flat list has lost the nesting and the sheet still needs
 * the section's id.
 */
type Line =
  | {kind: 'section'; section: FoodSection}
  | {kind: 'dish'; dish: FoodItem; section: FoodSection}
  | {kind: 'add'; section: FoodSection}

/**
 * Each section gives its heading, its dishes in order and an add row: one with Soup and Bread
 * makes four lines, and one without dishes still makes two, so there is a way to fill it. Without
 * a menu the list is empty.
 */
const linesOf = (menu?: FoodMenu): Line[] =>
  inOrder(menu?.sections ?? []).flatMap((section): Line[] => [
    {kind: 'section', section},
    ...inOrder(section.items).map(dish => ({kind: 'dish', dish, section}) as const),
    {kind: 'add', section},
  ])

/**
 * Heading and add row belong to the same section, so its id alone would appear twice; the kind in
 * front keeps them apart, as in section-7 and add-7. A dish goes by its own id.
 */
const keyOf = (line: Line) =>
  line.kind === 'dish' ? line.dish.id : `${line.kind}-${line.section.id}`

/** What a kitchen cooks, and how it works. */
export function MenuScreen() {
  const {t} = useLingui()
  const query = useFoodMenuTreeQuery()
  // Until the answer is here, both lists are empty. That also keeps the kitchen's row hidden, as
  // hasAny is false.
  const {menus = [], unsectioned = []} = query.data ?? {}
  const [chosen, setChosen] = useState<string>()
  // Falls back to the first menu when none was chosen or the chosen one is no longer in the
  // answer. It is undefined only when there are no menus at all.
  const menu = menus.find(({id}) => id === chosen) ?? menus[0]
  const [page, setPage] = useState<Page>()
  // Dishes without a section count, too, so a kitchen that has them but no menu can still reach
  // its settings.
  const hasAny = menus.length > 0 || unsectioned.length > 0
  const isInSight = useIsHere(useIsInSight())
  /** A kitchen with its first menu needs a place. Whoever does something else by then finds it in "Kitchen". */
  const placeKitchen = () => {
    // Asked when the menu has been made, not when the button was pressed, as the cook may have
    // left in between.
    if (isInSight()) setPage({name: 'kitchen', isPlacing: true})
  }

  const draw = (line: Line) => {
    const {section} = line
    if (line.kind === 'section') {
      return (
        <SectionTitle emoji style={[a.px_lg, a.pt_xl, a.pb_xs]}>
          {section.name}
        </SectionTitle>
      )
    }
    if (line.kind === 'add') {
      return (
        <AddRow
          testID={`menuAdd-${section.id}`}
          label={t`Add a dish`}
          hint={section.name}
          onPress={() => setPage({name: 'dish', sectionId: section.id})}
        />
      )
    }
    // Heading and add row have returned above, so only a dish is left and no cast is needed.
    const {dish} = line
    // A press opens the dish together with its section, and holding it opens the quick page, which
    // gets the dish alone.
    return (
      <View style={a.px_lg}>
        <DishRow
          item={dish}
          onPress={() => setPage({name: 'dish', dish, sectionId: section.id})}
          onLongPress={() => setPage({name: 'quick', dish})}
        />
      </View>
    )
  }
  // The menu comes whole in one answer, while the list expects pages: the query is passed on with
  // no next page, and refetch fills the place of fetchNextPage. The chips appear from the second
  // menu on, and the pencil as soon as there is one. Dishes without a section are opened with an
  // empty sectionId.
  return (
    <StudioScreen testID="menuRoom">
      <StudioHead
        title={t`Menu`}
        pills={
          menus.length > 1 && (
            <FilterChips
              label={t`Your menus`}
              items={menus.map(({id, name}) => ({key: id, label: name}))}
              chosen={menu?.id ?? ''}
              onChoose={setChosen}
            />
          )
        }
        buttons={
          menu && (
            <HeadButton
              testID="renameMenu"
              icon={Pencil}
              label={t`Rename the menu`}
              onPress={() => setPage({name: 'rename', menu})}
            />
          )
        }
      />
      <PagedList
        items={linesOf(menu)}
        keyOf={keyOf}
        renderItem={({item}) => draw(item)}
        query={{
          ...query,
          isFetchingNextPage: false,
          hasNextPage: false,
          fetchNextPage: query.refetch,
        }}
        top={
          <View style={[a.px_lg, a.pt_sm, a.gap_xl]}>
            {hasAny && <KitchenDoor onOpen={setPage} />}
            {unsectioned.length > 0 && (
              <LooseDishes
                items={unsectioned}
                onOpen={dish => setPage({name: 'dish', dish, sectionId: ''})}
              />
            )}
          </View>
        }
        loading={
          <View style={a.px_lg}>
            <Loading rows={7} leading="thumb" subtitle />
          </View>
        }
        failed={
          <LoadError
            variant="page"
            sentence={t`The menu could not be loaded.`}
            onRetry={() => void query.refetch()}
          />
        }
        empty={<First onMade={placeKitchen} />}
      />
      <MenuSheet page={page} menu={menu} onClose={() => setPage(undefined)} />
    </StudioScreen>
  )
}

/** How the kitchen works. One that has no place yet is found by nobody. */
function KitchenDoor({onOpen}: {onOpen: (page: Page) => void}) {
  const {t} = useLingui()
  const {data: settings} = useFoodSettingsQuery()
  // Waits for the settings, so a kitchen is not called placeless while they load; until then the
  // row opens the plain page. The test is for undefined and not for a falsy value, because 0 is a
  // valid latitude. The result picks the subtitle and also whether the sheet opens at the place.
  const isPlaceless = !!settings && settings.lat === undefined
  return (
    <Surface footnote={t`Is something sold out? Hold the dish, and turn it off.`}>
      <Row
        testID="menuKitchen"
        title={t`Kitchen`}
        subtitle={
          isPlaceless
            ? t`Buyers can’t find you yet: say where you cook.`
            : t`Opening hours, delivery, tips and place`
        }
        subtitleLines={2}
        chevron
        onPress={() => onOpen({name: 'kitchen', isPlacing: isPlaceless})}
      />
    </Surface>
  )
}

/** For a kitchen without a menu. */
function First({onMade}: {onMade: () => void}) {
  const {t} = useLingui()
  const {mutateAsync} = useSeedFoodMenuMutation()
  const {once} = useOnce()
  // onMade runs only after the menu exists. If making it fails, the error is shown and caught
  // here, nothing is opened, and the button remains for another try.
  const make = async () => {
    try {
      await mutateAsync()
      onMade()
    } catch (error) {
      Toast.showError(error)
    }
  }
  return (
    <Empty
      icon={Pizza}
      sentence={t`What do you cook? Begin with a menu that already has its sections.`}
      action={{label: t`Make the menu`, primary: true, onPress: () => once(make)}}
      page
    />
  )
}
