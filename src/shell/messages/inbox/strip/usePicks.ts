import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {type Moment, momentOf} from '@/lib/assistant/ideas/moment'
import type {Point} from '@/lib/places/geocode'
import {useTickEveryMinute} from '@/state/device/tick'
import type {StripPick} from '@/state/messages/inbox-island/pick'
import {type SentenceSlot, usePlaces, useSentence} from '@/state/messages/inbox-island/sentence'
import {useSavedPlaces, useSavedPlaceTitle} from '@/state/places/saved'

const MEALS: Record<Moment, MessageDescriptor[]> = {
  morning: [msg`msemen`, msg`eggs`, msg`fresh bread`],
  midday: [msg`couscous`, msg`tajine`, msg`grilled fish`],
  evening: [msg`harira`, msg`pizza`, msg`kebab`],
  night: [msg`sandwiches`, msg`harira`, msg`something sweet`],
}

/** One's own places, for what comes to them or starts there. */
function useOwnPicks(): StripPick[] {
  const action = useSentence().sentence?.action
  const places = useSavedPlaces()
  const titleOf = useSavedPlaceTitle()
  if (action !== 'ride' && action !== 'eat') return []
  return places.map(place => {
    const {id, label, lat, lng} = place
    const value = {id: `saved:${id}`, label, lat, lng}
    return {key: `saved-${id}`, label: titleOf(place), pin: true, value}
  })
}

interface Options {
  slot: Pick<SentenceSlot, 'kind'>
  isSearching: boolean
  found: StripPick[]
  here?: Point | null
}

/** What can be put into a slot with one press. */
export function usePicks({slot, isSearching, found, here}: Options): StripPick[] {
  const {t} = useLingui()
  const places = usePlaces()
  const own = useOwnPicks()
  const now = useTickEveryMinute()
  if (slot.kind === 'dish') {
    return MEALS[momentOf(new Date(now))].map(meal => ({key: meal.id, label: t(meal)}))
  }
  if (slot.kind !== 'place') return []
  if (isSearching) return found
  const label = t({message: 'Here', comment: 'Where one is'})
  const remembered = places.filter(
    place => place.label !== label && !own.some(({value}) => value?.label === place.label),
  )
  return [
    ...(here ? [{key: 'here', label, pin: true, value: {id: 'here', label, ...here}}] : []),
    ...own,
    ...remembered.map(place => ({
      key: `known-${place.label}`,
      label: place.label,
      pin: true,
      value: place,
    })),
  ]
}
