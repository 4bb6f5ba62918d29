/*
 * Lists the kinds of room of a stay with their guests, number and price, and leads to the page of
 * each. A row pushes the room's serviceId, while the last row pushes the same route without one,
 * which is how an empty form is asked for. The list takes a plain id, so it can also be used
 * without a route.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {AddIcon} from '@/components/icons/AddIcon'
import {HomeRIcon} from '@/components/icons/HomeRIcon'
import {useReading} from '@/components/kit/reading'
import {SheetGroup, SheetNoteText, SheetRow, SheetScroll} from '@/components/MirvakSheet'
import {formatPrice} from '@/lib/currency/currency'
import {plainTitle} from '@/lib/shop/listings/plain-title'
import {useRoomTypes} from '@/state/business/queries/manage'
import {PlusHead} from '../bottom-bar/plus/kit'
import type {PlusPageProps} from '../bottom-bar/plus/PlusPage'
import {Waiting} from '../bottom-bar/plus/pieces'

/** The kinds of room of a stay. */
export function ProjectRoomsPage({id, push}: {id: string; push: PlusPageProps['push']}) {
  const {t} = useLingui()
  // Joins the three facts of a room into one note. With 2 guests and 1 room it begins with "2
  // guests" and "1 room"; the price follows with no fraction digits, which shortens only what is
  // shown and not the stored amount.
  const {inLine} = useReading()
  // No data means loading or failure, and both go to Waiting. An empty list is a real answer: it
  // shows the note and keeps the row that adds a room.
  const {data: rooms, error, refetch} = useRoomTypes(id)
  return (
    <SheetScroll>
      <PlusHead title={t({message: 'Rooms', context: 'Where guests sleep'})} />
      {!rooms ? (
        <Waiting error={error} retry={() => void refetch()} />
      ) : (
        <>
          {rooms.length === 0 && (
            <SheetNoteText>{t`There are no rooms yet. Add the first one, and guests can book it.`}</SheetNoteText>
          )}
          <SheetGroup>
            {rooms.map(({serviceId, title, guests, rooms: count, take, currency}) => (
              <SheetRow
                key={serviceId}
                testID={`projectRoom-${serviceId}`}
                icon={HomeRIcon}
                label={plainTitle(title)}
                note={inLine(
                  t`${plural(guests, {one: '# guest', other: '# guests'})}`,
                  t`${plural(count, {one: '# room', other: '# rooms'})}`,
                  // Guests pay more, and the same room stands with their price in the business’s own page.
                  t`you get ${formatPrice(take, currency, {maximumFractionDigits: 0})}`,
                )}
                hint={t`Opens this kind of room`}
                onPress={() => push({name: 'project-room', id, serviceId})}
              />
            ))}
            <SheetRow
              testID="projectRoomAdd"
              icon={AddIcon}
              label={t`Add a kind of room`}
              hint={t`Opens an empty page for it`}
              chevron={false}
              onPress={() => push({name: 'project-room', id})}
            />
          </SheetGroup>
        </>
      )}
    </SheetScroll>
  )
}

/**
 * Fits the list to the pages of the sheet. The check on the name narrows the route to the one that
 * has this id.
 */
export function RoomsPage({route, push}: PlusPageProps) {
  return <ProjectRoomsPage id={route.name === 'project-rooms' ? route.id : ''} push={push} />
}
