/*
 * Draws a tile for each kind of room and a last one for adding another. Both open the same sheet,
 * and the serviceId decides whether it is about an existing kind or a new one.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {AddIcon} from '@/components/icons/AddIcon'
import {LoadError} from '@/components/List/LoadError'
import {formatPrice} from '@/lib/currency/currency'
import {plainTitle} from '@/lib/shop/listings/plain-title'
import {useRoomTypes} from '@/state/business/queries/manage'
import {useHaptics} from '@/state/preferences/useHaptics'
import {openSheetPage} from '@/state/shell/plus-sheet/plus-store'
import {ListingTile, SectionTile, TileGrid, type TileSize, TilesLoading} from './tiles'

/** The kinds of room of a stay, and the way to a new one. */
export function RoomsGrid({projectId, w, h}: TileSize & {projectId: string}) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {data: rooms, isLoading, isError, refetch} = useRoomTypes(projectId)
  if (isLoading) return <TilesLoading w={w} h={h} />
  // An error counts only while there are no rooms to show. If there is neither a list nor an
  // error, the grid holds just the tile for adding.
  if (!rooms && isError) {
    return (
      <LoadError
        variant="page"
        sentence={t`The rooms could not be loaded.`}
        onRetry={() => void refetch()}
      />
    )
  }
  // Returns a handler, so it is called while drawing and acts on the tap. Without a serviceId the
  // key is left out of the sheet's page altogether.
  const open = (serviceId?: string) => () => {
    haptic('Light')
    openSheetPage({name: 'project-room', id: projectId, ...(serviceId && {serviceId})})
  }
  return (
    <TileGrid>
      {rooms?.map(({serviceId, title, photos, price, take, currency, rooms: count}) => {
        // A price above 0 is shown, otherwise the take: price 0 and take 80 give 80 a night. The
        // amount is written without decimals.
        const amount = formatPrice(price > 0 ? price : take, currency, {maximumFractionDigits: 0})
        return (
          <ListingTile
            key={serviceId}
            testID={`room-${serviceId}`}
            w={w}
            h={h}
            photo={photos[0]}
            title={plainTitle(title)}
            line={t`${amount} a night`}
            chip={t`${plural(count, {one: '# room', other: '# rooms'})}`}
            hint={t`Opens this kind of room`}
            onPress={open(serviceId)}
          />
        )
      })}
      <SectionTile
        testID="roomAdd"
        w={w}
        h={h}
        icon={AddIcon}
        label={t`Add a kind of room`}
        onPress={open()}
      />
    </TileGrid>
  )
}
