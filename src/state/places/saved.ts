import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {createKeyed} from '@/lib/api/mirvak/request'
import {readSavedPlaces, type SavedPlace, savePlace} from '@/lib/places/api/saved-places'
import {isSameDoor} from '@/lib/places/same'
import {settleWithin} from '@/platform/settle'
import {keepIntent} from '@/state/kept-intents'
import {STALE} from '@/state/queries'
import {useCommerceQuery, useSettlingMutation} from '@/state/trade/queries/hooks'
import {stands, useSureCreation} from '@/state/trade/queries/sure'

const SAVED_PLACES = 'saved-places'
const NONE: SavedPlace[] = []

const staleTime = STALE.MINUTES.FIVE
/** Whoever has said where they go can't order meanwhile. */
const PATIENCE = 4000

const useSavedPlacesQuery = (enabled = true) =>
  useCommerceQuery([SAVED_PLACES], readSavedPlaces, {
    staleTime,
    isOwn: true,
    enabled,
    // Nothing on the page tells that they are missing.
    retry: 2,
  })

/** The account's saved places; none while they are on their way, and for guests. */
export const useSavedPlaces = (enabled = true): SavedPlace[] =>
  useSavedPlacesQuery(enabled).data ?? NONE

/** Whether none of them means that there are none. */
export const useAreSavedPlacesKnown = () => useSavedPlacesQuery().data !== undefined

/** Looks which places are saved. Without an answer it gives those of the last one, and else nothing, which is not none. */
export function useFindSavedPlaces() {
  const queryClient = useQueryClient()
  const queryKey = [SAVED_PLACES]
  return async (): Promise<SavedPlace[] | undefined> => {
    const asked = queryClient.fetchQuery({queryKey, queryFn: readSavedPlaces, staleTime})
    return (await settleWithin(PATIENCE, asked, undefined)) ?? queryClient.getQueryData(queryKey)
  }
}

const save = createKeyed(savePlace, keepIntent('place'))

type NewPlace = Parameters<typeof save>[0]

const findPlace = save.looks(async (place: NewPlace) =>
  (await readSavedPlaces()).find(
    one => one.kind === place.kind && one.name === place.name && isSameDoor(one, place),
  ),
)

const SAVED = msg`This place is already saved, under the name that you chose first.`

export const useSavePlace = () =>
  useSureCreation(
    'saved place',
    useSettlingMutation(save, () => [SAVED_PLACES], {waits: true}),
    findPlace,
    () => Promise.reject(stands(i18n._(SAVED))),
    [SAVED_PLACES],
  )

/** How people call a saved place: by its name, else by what it is to them. */
export function useSavedPlaceTitle() {
  const {t} = useLingui()
  return ({kind, name, label}: Pick<SavedPlace, 'kind' | 'name' | 'label'>): string => {
    if (name) return name
    if (kind === 'home') return t({message: 'Home', context: 'A saved place'})
    return kind === 'work' ? t({message: 'Work', context: 'A saved place'}) : label
  }
}

/** A saved place by its address in place of its name: nobody else finds "Home". */
export function useSavedAddress() {
  const places = useSavedPlaces()
  return <Place extends {id?: string; name: string}>(place: Place): Place => {
    const own = places.find(({id}) => place.id === `saved:${id}`)
    return own ? {...place, name: own.label} : place
  }
}
