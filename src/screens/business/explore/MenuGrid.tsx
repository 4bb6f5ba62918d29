/*
 * Turns the menu tree into one flat row of dishes and draws the first of them as tiles, with a
 * last tile after them. A tap on any of these leads to the same MenuRoom, not to the single dish.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {BowlIcon} from '@/components/icons/BowlIcon'
import {LoadError} from '@/components/List/LoadError'
import {writePrice} from '@/lib/currency/currency'
import {useFoodMenuTreeQuery} from '@/state/food/queries/menu'
import {useHaptics} from '@/state/preferences/useHaptics'
import {navigate} from '@/state/shell/navigation/ref'
import {ListingTile, SectionTile, TileGrid, type TileSize, TilesLoading} from './tiles'

/** Enough to know the kitchen by. The menu itself has them all. */
const SHOWN = 11

/** The first dishes of a kitchen, and the way to its menu. */
export function MenuGrid({w, h}: TileSize) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {data, isPending, refetch} = useFoodMenuTreeQuery()
  if (isPending) return <TilesLoading w={w} h={h} />
  // This asks for missing data and not for an error, so a menu that is already there stays in view
  // if loading it again fails.
  if (!data) {
    return (
      <LoadError
        variant="page"
        sentence={t`The menu could not be loaded.`}
        onRetry={() => void refetch()}
      />
    )
  }
  const sections = data.menus.flatMap(menu => menu.sections)
  // Dishes in sections come first, in the order of their menus, and those without a section last.
  // With 11 or more in sections, the others get no tile here.
  const dishes = [...sections.flatMap(({items}) => items), ...data.unsectioned]
  const open = () => {
    haptic('Light')
    navigate('MenuRoom')
  }
  // With 14 dishes there are 11 tiles and the last one, whose note still counts 14. With none, the
  // last tile stands alone and invites the seller to put up a menu.
  return (
    <TileGrid>
      {dishes.slice(0, SHOWN).map(({id, title, image, price, currency, available}) => (
        <ListingTile
          key={id}
          testID={`dish-${id}`}
          w={w}
          h={h}
          photo={image}
          title={title}
          line={writePrice(price, currency)}
          chip={available ? undefined : t`Sold out`}
          hint={t`Opens the menu`}
          onPress={open}
        />
      ))}
      <SectionTile
        testID="menuOpen"
        w={w}
        h={h}
        icon={BowlIcon}
        label={dishes.length ? t`The whole menu` : t`Put up your menu`}
        note={
          dishes.length
            ? t`${plural(dishes.length, {one: '# dish', other: '# dishes'})}`
            : t`People see what they can order`
        }
        onPress={open}
      />
    </TileGrid>
  )
}
