import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import {View} from 'react-native'
import {BookingRow} from '@/components/bookings/booking-row/BookingRow'
import {sortByOpenThenTime} from '@/components/bookings/booking-row/status'
import {useBookingMenu} from '@/components/bookings/booking-row/useBookingMenu'
import {useDialogControl} from '@/components/Dialog'
import {Calendar_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/Calendar'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {List} from '@/components/List/List'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {Empty} from '@/components/notes/Empty'
import {TeamClocks} from '@/components/places/TeamClocks'
import {FilterChips} from '@/components/studio/StudioScreen/FilterChips'
import {HeadButton, StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {useListSearch} from '@/components/studio/StudioScreen/useListSearch'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a} from '@/components/theme'
import {useDebouncedValue} from '@/lib/async/slow-values'
import type {Booking} from '@/lib/bookings/api/record'
import {
  BOOKING_FILTERS,
  type BookingFilter,
  bookingsWindow,
  matchesFilter,
  matchesSearch,
  stretchOf,
  thisMinute,
} from '@/lib/bookings/filters'
import {bookedHours} from '@/lib/bookings/when'
import {useScopedBookingsQuery} from '@/state/bookings/useOfProject'
import {useServedStore} from '@/state/bookings/useServedStore'
import {useCurrentZone} from '@/state/device/current-zone'
import {quoteKeys} from '@/state/quotes/queries/quotes'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useShowsUnnamed} from '@/state/studio/rooms/scope'
import {refresh} from '@/state/trade/queries/hooks'
import {WaitingAbove} from './WaitingAbove'
import {WalkInBookingSheet} from './WalkInBookingSheet'

const NONE: Booking[] = []
const SEARCH_DELAY_MS = 300
/** What the lines above the list tell. */
const ABOVE = [['bookings', 'action-counts'], quoteKeys.all]

/** Who comes, and who came, to the store that the studio works on. */
export const BookingsListScreen = () => <Bookings key={useCurrentZone()} />

function Bookings() {
  const {t} = useLingui()
  const {isOwn, sellerDid, mine, isKnown, canServe, failure} = useServedStore()
  const [filter, setFilter] = useState<BookingFilter>('upcoming')
  // They count what the whole account has.
  const hasCounts = useShowsUnnamed() && isOwn
  const {data, isError, refetch} = useScopedBookingsQuery({
    role: 'seller',
    sellerDid,
    mine,
    name: stretchOf(filter),
    between: () => bookingsWindow(filter, thisMinute()),
    enabled: isKnown,
  })
  const {open: openMenu, menu} = useBookingMenu()
  const walkIn = useDialogControl()
  const search = useListSearch(t`Search bookings`)
  const settled = useDebouncedValue(search.query, SEARCH_DELAY_MS)
  const bottom = useBottomBarOffset(24)
  const queryClient = useQueryClient()
  const pull = usePull(async () => {
    const [asked] = await Promise.all([refetch(), refresh(queryClient, ABOVE)])
    return asked
  })

  // An emptied field shows everything at once.
  const words = search.query.trim() && settled.trim()
  const ofFilter = sortByOpenThenTime((data ?? NONE).filter(one => matchesFilter(one, filter)))
  const found = words ? ofFilter.filter(one => matchesSearch(one, words)) : ofFilter
  const names = {
    upcoming: t({message: 'Upcoming', context: 'Bookings'}),
    all: t`All`,
    completed: t({message: 'Completed', context: 'Bookings'}),
    cancelled: t({message: 'Cancelled', context: 'Bookings'}),
    no_show: t({message: 'Did not come', context: 'Bookings'}),
    rescheduled: t({message: 'Moved', context: 'Bookings'}),
  }
  const failed = failure ?? (isError && !data ? refetch : undefined)
  const onMore = canServe ? openMenu : undefined

  return (
    <StudioScreen testID="bookingsList">
      <StudioHead
        title={t`Bookings`}
        search={search.field}
        pills={
          <FilterChips
            label={t`Which bookings`}
            items={BOOKING_FILTERS.map(key => ({key, label: names[key]}))}
            chosen={filter}
            onChoose={setFilter}
          />
        }
        buttons={
          <>
            {(ofFilter.length > 0 || search.isOpen) && search.button}
            {canServe && (
              <HeadButton icon={Plus} label={t`Record a walk-in`} onPress={walkIn.open} />
            )}
          </>
        }
      />
      {failed ? (
        <LoadError
          variant="page"
          sentence={t`The bookings could not be loaded.`}
          onRetry={() => void failed()}
        />
      ) : !data ? (
        <View style={a.px_lg}>
          <Loading rows={7} subtitle />
        </View>
      ) : (
        <List
          data={found}
          keyExtractor={({id}) => id}
          renderItem={({item}) => <BookingRow booking={item} showDate onMore={onMore} />}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={{paddingBottom: bottom}}
          {...pull}
          ListHeaderComponent={
            <>
              {hasCounts && !search.isOpen && <WaitingAbove />}
              <TeamClocks
                sellerDid={sellerDid}
                at={bookedHours(found)}
                style={[a.px_lg, a.py_xs]}
              />
            </>
          }
          ListEmptyComponent={
            <Nothing
              filter={filter}
              isSearch={ofFilter.length > 0}
              onWalkIn={canServe ? walkIn.open : undefined}
            />
          }
        />
      )}
      {menu}
      <WalkInBookingSheet control={walkIn} sellerDid={sellerDid} />
    </StudioScreen>
  )
}

interface NothingProps {
  filter: BookingFilter
  isSearch: boolean
  onWalkIn?: () => void
}

function Nothing({filter, isSearch, onWalkIn}: NothingProps) {
  const {t} = useLingui()
  if (isSearch) return <Empty icon={Glass} sentence={t`No booking matches.`} page />
  if (filter !== 'upcoming') {
    return <Empty icon={Calendar} sentence={t`There are no such bookings.`} page />
  }
  return (
    <Empty
      icon={Calendar}
      sentence={t`Nobody has booked yet. Bookings will appear here.`}
      action={onWalkIn && {label: t`Record a walk-in`, onPress: onWalkIn}}
      page
    />
  )
}
